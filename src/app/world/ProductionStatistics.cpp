#include "app/world/ProductionStatistics.h"

#include <algorithm>

#include "app/world/ProductionStat.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/machines/MachineData.h"
#include "utility/runtime/Logger.h"

DESCRIBE(ProductionLayer) {
  type.Field<&ProductionLayer::label>("label");
  type.Field<&ProductionLayer::producers>("producers");
  type.Field<&ProductionLayer::consumers>("consumers");
}
DESCRIBE(ProductionStatistics) { type.Field<&ProductionStatistics::layers>("layers"); }

namespace {

std::vector<IProducer*> ProducersIn(const std::vector<engine::Ref<engine::Asset>>& assets) {
  std::vector<IProducer*> producers;
  for (const auto& asset : assets) {
    if (auto* producer = dynamic_cast<IProducer*>(asset.Get())) producers.push_back(producer);
  }
  return producers;
}

}  // namespace

void ProductionStatistics::Wakeup(Corvane::Idle::World* world) {
  AStatistics::Wakeup(world);
  GenerateStats();
}

void ProductionStatistics::Begin() {
  for (IProducer* producer : producers_) producer->ProductionStat().UpdateAll();
}

void ProductionStatistics::GenerateStats() {
  producers_.clear();
  const auto list = [this](IProducer* producer) {
    if (std::find(producers_.begin(), producers_.end(), producer) == producers_.end()) {
      producers_.push_back(producer);
    }
  };
  for (const ProductionLayer& layer : layers) {
    const auto producers = ProducersIn(layer.producers), consumers = ProducersIn(layer.consumers);
    for (IProducer* consumer : consumers) {
      ProductionStat& node = consumer->ProductionStat();
      for (IProducer* producer : producers) node.AddInput(producer->ProductionStat());
      for (IProducer* sibling : consumers) node.AddShare(sibling->ProductionStat());
    }
    for (IProducer* producer : producers) list(producer);
    for (IProducer* consumer : consumers) list(consumer);
  }
  bool good = true;
  for (IProducer* producer : producers_) {
    if (producer->ProductionStat().Validate()) continue;
    good = false;
    Logger::Error<ProductionStatistics>("Bad ProductionStat {0}",
                                        dynamic_cast<const engine::Object*>(producer)->ToString());
  }
  if (good) return Begin();
  Logger::Error<ProductionStatistics>("Clearing ProductionStats");
  for (IProducer* producer : std::exchange(producers_, {})) {
    producer->ProductionStat().ClearInputs();
    producer->ProductionStat().ClearShares();
  }
}

double ProductionStatistics::GetProduction(const PackageMapping& product) const {
  double sum = 0;
  for (MachineData* machine : WorldExtensions::GetMachinesWithSellables(*World())) {
    if (machine->outputPackageMapping.Get() == &product) sum += machine->ProductionStat().RealProduction();
  }
  return sum;
}

double ProductionStatistics::GetProduction(const engine::Type& package) const {
  double sum = 0;
  for (MachineData* machine : WorldExtensions::GetMachinesWithSellables(*World())) {
    const auto& mapping = machine->outputPackageMapping;
    if (mapping && mapping->IsSameType(package)) sum += machine->ProductionStat().RealProduction();
  }
  return sum;
}
