#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Renderer;
}

namespace ElbrinExtra {

/// Draws renderers just before or behind the canvas, or the renderer, that they stand under.
class InheritSorting : public engine::Component {
  DESCRIBED(InheritSorting, engine::Component)

 public:
  enum class ParentType : std::int32_t { Canvas = 0, Renderer = 1 };
  friend DESCRIBED_ENUM(ParentType, Canvas, Renderer)

      ParentType parentType = ParentType::Canvas;
  std::int32_t offsetLayer = 0, offsetOrder = 0;
  engine::Ref<engine::Component> manualParent;                 // none: the nearest one
  std::vector<engine::Ref<engine::Renderer>> manualRenderers;  // none: all from its object down

  void OnEnable() override;
};

/// The same with the canvas alone, and in its layer.
class RelativeSortingOrder : public engine::Component {
  DESCRIBED(RelativeSortingOrder, engine::Component)

 public:
  std::int32_t relativeOrder = 1;

  void OnEnable() override;
  void OnStart() override { OnEnable(); }
};

}  // namespace ElbrinExtra
