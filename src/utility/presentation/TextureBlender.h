#pragma once
#include "engine/reflect/Type.h"
#include "engine/render/Renderer.h"

/// Shows how far the surface beside it has become another one.
class TextureBlender : public engine::Component {
  DESCRIBED(TextureBlender, engine::Component)

 public:
  /// Finds what it changes. Whoever shows progress calls it first.
  void Init();
  /// From 0 to 1.
  void UpdateVisualByProgress(float progress);

 private:
  engine::Ref<engine::Renderer> renderer_;
};
