#pragma once
#include "model/values/SecuredDouble.h"

class ATreeSpecies;
namespace engine {
class Type;
}

/// One unit of goods: what storages, machines, orders and saves hold. Its view comes and goes.
class IPackageData {
 public:
  virtual ~IPackageData() = default;
  virtual ATreeSpecies* TreeSpecies() const = 0;  // of the wood, or null
  virtual void SetTreeSpecies(ATreeSpecies* species) = 0;
  virtual SecuredDouble BaseValue() const = 0;
  virtual void SetBaseValue(SecuredDouble value) = 0;
  virtual SecuredDouble Multiplier() const = 0;  // gained by work
  virtual void SetMultiplier(SecuredDouble multiplier) = 0;
  virtual const engine::Type* ViewType() const = 0;  // the class of its view tells what kind of goods it is
  virtual void SetViewType(const engine::Type* type) = 0;
  virtual float VolumeCost() const = 0;  // how much room it takes in a storage
  virtual void SetVolumeCost(float cost) = 0;
  virtual SecuredDouble Value() const = 0;
  /// It is gone. Whoever still holds it can read it.
  virtual void DisposeData() = 0;
};
