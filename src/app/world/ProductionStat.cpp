#include "app/world/ProductionStat.h"

#include <algorithm>
#include <unordered_set>

#include "app/world/IProducer.h"
#include "engine/reflect/Describe.h"

DESCRIBE(IProducer) {}

ProductionStat& IProducer::ProductionStat() {
  if (!productionStat_) productionStat_ = engine::Make<::ProductionStat>(*this);
  return *productionStat_;
}

void IProducer::ForgetProduction() {
  OnProductionChanged.Clear();
  productionStat_ = nullptr;
}

ProductionStat::ProductionStat(IProducer& producer) : producer_(&producer) {
  producer.OnProductionChanged.Set<&ProductionStat::OnProducerChanged>(this);
}

bool ProductionStat::IsAvailable() const { return producer_ && producer_->IsProducerAvailable(); }

// ---- neighbours. One may be both an input and a sibling, and is heard once for each.

void ProductionStat::Add(Nodes& nodes, ProductionStat& node) {
  if (&node == this || std::find(nodes.begin(), nodes.end(), engine::Ref(&node)) != nodes.end()) return;
  node.OnChanged.Add<&ProductionStat::OnRelatedChanged>(this);
  nodes.push_back(&node);
}

void ProductionStat::Remove(Nodes& nodes, ProductionStat& node) {
  const auto found = std::find(nodes.begin(), nodes.end(), engine::Ref(&node));
  if (found == nodes.end()) return;
  nodes.erase(found);
  node.OnChanged.Remove<&ProductionStat::OnRelatedChanged>(this);
}

void ProductionStat::Clear(Nodes& nodes) {
  for (const auto& node : std::exchange(nodes, {})) {
    if (node) node->OnChanged.Remove<&ProductionStat::OnRelatedChanged>(this);
  }
}

// ---- figures

bool ProductionStat::Store(double& value, double now) {
  if (value == now) return false;
  value = now;
  OnChanged();
  return true;
}

void ProductionStat::UpdateSelfProduction() {
  if (Store(selfProduction_, producer_ ? producer_->SelfProduction() : 0)) UpdateRealProduction();
}

void ProductionStat::UpdateSelfValueMult() {
  if (Store(selfValueMult_, producer_ ? producer_->SelfValueMult() : 0)) UpdateTotalValueMult();
}

void ProductionStat::UpdateAll() {
  UpdateSelfProduction();
  UpdateRealProduction();
  UpdateSelfValueMult();
  UpdateTotalValueMult();
}

double ProductionStat::FindRealProduction() const {
  if (inputs_.empty()) return selfProduction_;
  double supply = 0, competing = 0;
  for (const auto& input : inputs_) {
    if (input && input->IsAvailable()) supply += input->realProduction_;
  }
  for (const auto& sibling : shares_) {
    if (sibling && sibling->IsAvailable()) competing += sibling->selfProduction_;
  }
  const double share = competing > 0 ? selfProduction_ / (competing + selfProduction_) : 1;
  return std::min(selfProduction_, supply * share * producer_->OutputCountMultiplier());
}

double ProductionStat::FindTotalValueMult() const {
  if (inputs_.empty()) return selfValueMult_;
  double sum = 0;
  int count = 0;
  for (const auto& input : inputs_) {
    if (!input || !input->IsAvailable()) continue;
    sum += input->totalValueMult_;
    ++count;
  }
  return (count > 0 ? sum / count : 1) + selfValueMult_ - 1;
}

void ProductionStat::OnProducerChanged() {
  UpdateSelfProduction();
  UpdateSelfValueMult();
}

void ProductionStat::OnRelatedChanged() {
  UpdateRealProduction();
  UpdateTotalValueMult();
}

bool ProductionStat::Validate() const {
  std::vector<const ProductionStat*> open{this};
  std::unordered_set<const ProductionStat*> seen{this};
  while (!open.empty()) {
    const ProductionStat* node = open.back();
    open.pop_back();
    if (std::any_of(node->inputs_.begin(), node->inputs_.end(),
                    [this](const auto& input) { return input.Get() == this; }))
      return false;
    for (const Nodes* nodes : {&node->inputs_, &node->shares_}) {
      for (const auto& next : *nodes) {
        if (next && seen.insert(next.Get()).second) open.push_back(next.Get());
      }
    }
  }
  return true;
}
