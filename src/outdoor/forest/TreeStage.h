#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "utility/runtime/ObjectExtensions.h"

class TreeShakeFX;
namespace engine {
class MeshRenderer;
}

/// What a tree looks like for a part of its life.
class TreeStage : public engine::Component {
  DESCRIBED(TreeStage, engine::Component)

 public:
  bool isCut = false;     // for a felled tree
  bool isZeroHP = false;  // for one that is about to fall
  float maturity = 0;     // from which a living tree looks so: above 1 for the two others
  engine::Ref<engine::MeshRenderer> manualMR;

  /// What trembles: `manualMR`, or the first one.
  engine::MeshRenderer* MR() const;
  const std::vector<engine::Ref<TreeShakeFX>>& ShakeFXs() const;

  void PunchScale();
  void Shake();

 private:
  mutable engine::Ref<engine::MeshRenderer> mr_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<TreeShakeFX> shakeFXs_;
};
