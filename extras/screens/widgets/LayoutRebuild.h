#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class RectTransform;
}

/// Lays out a rectangle, or those around it, when something calls it.
class LayoutRebuild : public engine::Component {
  DESCRIBED(LayoutRebuild, engine::Component)

 public:
  engine::Ref<engine::RectTransform> target;
  bool refreshParent = false, refreshGrandParent = false;  // in its place

  void Rebuild();
  void RebuildOnEndFrame();
  void RebuildNextFrame();  // when the next one is over
  // For events that tell something.
  void Rebuild(const engine::Value& /*news*/) { Rebuild(); }
  void RebuildOnEndFrame(const engine::Value& /*news*/) { RebuildOnEndFrame(); }
  void RebuildNextFrame(const engine::Value& /*news*/) { RebuildNextFrame(); }
};
