#pragma once
#include <memory>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"

class PackageMapping;
class ProductionStat;

/// Something that makes goods.
class IProducer {
  DESCRIBED(IProducer)

 public:
  virtual ~IProducer() = default;
  virtual double OutputCountMultiplier() const = 0;  // packages out of one
  virtual double SelfProduction() const = 0;         // packages a second, if it always gets what it needs
  virtual double SelfValueMult() const = 0;
  virtual bool IsProducerAvailable() const = 0;
  virtual PackageMapping* ProductionPackageMapping() const = 0;

  engine::Event<> OnProductionChanged;  // any of these is another

  /// What it really makes, among all others.
  ::ProductionStat& ProductionStat();

 protected:
  /// Nobody hears of it any more, until its figures are asked for again.
  void ForgetProduction();

 private:
  std::shared_ptr<::ProductionStat> productionStat_;
};
