#pragma once
#include "engine/render/Renderer.h"
#include "factory/logistics/APackage.h"

/// A log that loses its bark while machines work on it. Its mesh is bare wood, and the bark the second colour
/// of its material.
class PeelingLog : public AProgressPackage {
  DESCRIBED(PeelingLog, AProgressPackage)

 public:
  /// The progress of a log that was sawn in two, and of which one half has left.
  static constexpr float kHalfHasLeft = 2;

  engine::Ref<engine::Renderer> meshRenderer;
  engine::Ref<engine::Texture> gradientMap;  // the bark goes first where it is light

  engine::Texture* GradientMap() const { return gradientMap.Get(); }
  void SetGradientMap(engine::Ref<engine::Texture> map);
  /// Without such a map the bark goes from both ends with 1, and from the front with 0.
  void SetBlendindMode(std::int32_t mode);
  void UpdateVisualByProgress(float progress);
  /// Begins with the values that its renderer has.
  void Init();

 protected:
  void ResetVisual() override;
  void UpdateVisual() override { UpdateVisualByProgress(Progress()); }

 private:
  void Show();

  engine::PropertyBlock mpb_;
};
