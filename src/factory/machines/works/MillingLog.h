#pragma once
#include "factory/logistics/APackage.h"

namespace engine {
class Material;
}

/// A cant of which boards are sawn: it gets lower with each of them.
class MillingLog : public AProgressPackage {
  DESCRIBED(MillingLog, AProgressPackage)

 public:
  std::int32_t numBoards = 3;              // it is cut at whole ones
  float diameter = 1;                      // how high it is
  engine::Ref<engine::SceneObject> log;    // the whole one, with its mesh; never seen itself
  engine::Ref<engine::Material> material;  // of the cut faces

  float Diameter() const { return diameter; }
  std::int32_t NumBoards() const { return numBoards; }
  /// It looks as its record says, whatever was cut off since.
  void SetNumBoards(std::int32_t count);
  /// Takes off what lies above. Its record stays as it is.
  void CutTheMesh(float progress);

 protected:
  void ResetVisual() override;
  void UpdateVisual() override { CutTheMesh(Progress()); }

 private:
  engine::Ref<engine::SceneObject> logToCut_;
  float prevPercentage_ = 0;  // the deepest cut
};
