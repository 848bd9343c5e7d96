#pragma once
#include <string>
#include <vector>

#include "app/world/AStatistics.h"
#include "app/world/IProducer.h"

/// Some producers, and those who use what they make.
struct ProductionLayer {
  DESCRIBED(ProductionLayer)

  std::string label;
  std::vector<engine::Ref<engine::Asset>> producers, consumers;  // each should be an IProducer
};

/// How the producers of a world feed each other, and what comes out at the end.
class ProductionStatistics : public AStatistics {
  DESCRIBED(ProductionStatistics, AStatistics)

 public:
  std::vector<ProductionLayer> layers;
  const std::vector<IProducer*>& Producers() const { return producers_; }

  /// Packages a second that can be sold, of one kind or of all whose packages are a T.
  double GetProduction(const PackageMapping& product) const;
  template <class T> double GetProduction() const { return GetProduction(engine::TypeOf<T>()); }

  std::string Key() const override { return "ProductionStatistics"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;

 private:
  double GetProduction(const engine::Type& package) const;
  void GenerateStats();
  std::vector<IProducer*> producers_;  // assets, which live as long as this one
};
