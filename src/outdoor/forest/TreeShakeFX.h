#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "utility/core/Ranges.h"

namespace engine {
class ParticleSystem;
}

/// What falls from a tree with each blow.
class TreeShakeFX : public engine::Component {
  DESCRIBED(TreeShakeFX, engine::Component)

 public:
  ElbrinExtra::RangeInteger particleEmit{10, 20};

  engine::ParticleSystem* PS() const;
  void OnShake();
  void OnWake() override;
  void OnEnable() override;

 private:
  mutable engine::Ref<engine::ParticleSystem> ps_;
};
