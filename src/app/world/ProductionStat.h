#pragma once
#include <vector>

#include "engine/object/Event.h"

class IProducer;

/// What a producer really makes, given what it gets and who else draws on the same source. It follows every
/// change of the producers before and beside it.
class ProductionStat : public engine::Object {
 public:
  explicit ProductionStat(IProducer& producer);

  double SelfProduction() const { return selfProduction_; }
  double RealProduction() const { return realProduction_; }
  double SelfValueMult() const { return selfValueMult_; }
  double TotalValueMult() const { return totalValueMult_; }
  engine::Event<> OnChanged;

  using Nodes = std::vector<engine::Ref<ProductionStat>>;
  const Nodes& Inputs() const { return inputs_; }  // those that feed it
  void AddInput(ProductionStat& node) { Add(inputs_, node); }
  /// Those that draw on the same inputs.
  void AddShare(ProductionStat& node) { Add(shares_, node); }
  void RemoveInput(ProductionStat& node) { Remove(inputs_, node); }
  void RemoveShare(ProductionStat& node) { Remove(shares_, node); }
  void ClearInputs() { Clear(inputs_); }
  void ClearShares() { Clear(shares_); }

  void UpdateAll();
  /// Whether it does not feed itself, in whatever way.
  bool Validate() const;

 private:
  void Add(Nodes& nodes, ProductionStat& node);
  void Remove(Nodes& nodes, ProductionStat& node);
  void Clear(Nodes& nodes);

  /// Whether it was another; then everybody has been told.
  bool Store(double& value, double now);
  void UpdateSelfProduction();
  void UpdateRealProduction() { Store(realProduction_, FindRealProduction()); }
  void UpdateSelfValueMult();
  void UpdateTotalValueMult() { Store(totalValueMult_, FindTotalValueMult()); }
  double FindRealProduction() const;
  double FindTotalValueMult() const;
  void OnProducerChanged();
  void OnRelatedChanged();

  bool IsAvailable() const;
  engine::Ref<IProducer> producer_;
  Nodes inputs_, shares_;
  double selfProduction_ = 0, realProduction_ = 0, selfValueMult_ = 0, totalValueMult_ = 0;
};
