#pragma once
#include "commerce/orders/Supervisor.h"
#include "model/values/ResourceAmount.h"

/// What a supervisor of the workshop makes better.
enum class ConstructionEffect : std::int32_t { Storage = 1, Build = 2, Resource = 4, Value = 8 };
DESCRIBED_ENUM(ConstructionEffect, Storage, Build, Resource, Value)

/// A supervisor of the workshop.
class ConstructionSupervisor : public Supervisor {
  DESCRIBED(ConstructionSupervisor, Supervisor)

 public:
  ::ConstructionEffect constructionEffect = ::ConstructionEffect::Storage;
  // By the level of the one who looks after the storages.
  engine::Ref<Corvane::Idle::AbstractFormula> resourceCapacity_Timbrex, resourceCapacity_Nail,
      resourceCapacity_Paint;

  ::ConstructionEffect ConstructionEffect() const { return constructionEffect; }
  /// 0 for what he has no formula for.
  SecuredDouble GetResourceCapacity(ResourceType resource, int level) const;
  SecuredDouble GetResourceCapacity(ResourceType resource) const {
    return GetResourceCapacity(resource, CurrentLevel());
  }
  SecuredDouble TimbrexCapacityValue() const { return GetResourceCapacity(ResourceType::Timbrex); }
  SecuredDouble NailCapacityValue() const { return GetResourceCapacity(ResourceType::Nail); }
  SecuredDouble PaintCapacityValue() const { return GetResourceCapacity(ResourceType::Paint); }
  SecuredDouble TimbrexCapacityNextValue() const { return AtNextLevel(ResourceType::Timbrex); }
  SecuredDouble NailCapacityNextValue() const { return AtNextLevel(ResourceType::Nail); }
  SecuredDouble PaintCapacityNextValue() const { return AtNextLevel(ResourceType::Paint); }

  void Check(const engine::ContentCheck& check) const override;

 private:
  SecuredDouble AtNextLevel(ResourceType resource) const {
    return GetResourceCapacity(resource, CurrentLevel() + 1);
  }
};
