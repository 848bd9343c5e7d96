#pragma once
#include "commerce/orders/Supervisor.h"

/// What a supervisor of the workshop makes better.
enum class ConstructionEffect : std::int32_t { Storage = 1, Build = 2, Resource = 4, Value = 8 };
DESCRIBED_ENUM(ConstructionEffect, Storage, Build, Resource, Value)

/// A supervisor of the workshop.
class ConstructionSupervisor : public Supervisor {
  DESCRIBED(ConstructionSupervisor, Supervisor)

 public:
  ::ConstructionEffect constructionEffect = ::ConstructionEffect::Storage;
  ::ConstructionEffect ConstructionEffect() const { return constructionEffect; }
};
