#pragma once
#include <glm/vec3.hpp>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class IPackage;
class MachineData;
namespace Corvane::Idle {
class World;
}

/// Pays the world for what a machine does to a package, and shows it.
class MachineProcessingRewardGiver : public engine::Component {
  DESCRIBED(MachineProcessingRewardGiver, engine::Component)

 public:
  void Setup(MachineData* machine, Corvane::Idle::World* world);
  virtual void GiveProcessGold(const IPackage& package);

 private:
  glm::vec3 EffectPosition() const;

  engine::Ref<MachineData> machine_;
  engine::Ref<Corvane::Idle::World> world_;
};
