#include "factory/logistics/SmartStorageSelector.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/IStorage.h"
#include "factory/logistics/ITransporter.h"
#include "factory/logistics/Port.h"
#include "factory/logistics/PositionQueue.h"

DESCRIBE(SSSLine) {
  type.Field<&SSSLine::mode>("mode");
  type.Field<&SSSLine::reverse>("reverse");
}
DESCRIBE(SSSEntry) { type.Field<&SSSEntry::lines>("lines"); }
DESCRIBE(SmartStorageSelector) { type.Field<&SmartStorageSelector::entries>("entries"); }

namespace {

float Distance(const IStorage& storage, const SSSParams& sparams) {
  const engine::SceneObject* place = IStorageExt::GetActionPoint(storage, sparams.action);
  return place && sparams.obj ? glm::distance(place->Position(), sparams.obj->Position()) : 0;
}

std::vector<IPositionQueueable*> WaitingAt(const IPort* port) {
  std::vector<IPositionQueueable*> waiting;
  for (const auto* queue : IPortExtensions::FindTransporterQueues<IPositionQueue>(port)) {
    const auto more = queue->Queueds();
    waiting.insert(waiting.end(), more.begin(), more.end());
  }
  return waiting;
}

float Measure(const IStorage& storage, SSSMode mode, const SSSParams& sparams) {
  const IStorageData* data = storage.Data();
  switch (mode) {
    case SSSMode::Count:
      return data ? data->Count() : 0;
    case SSSMode::NetCount:
      return storage.NetCount();
    case SSSMode::EmptyCount:
      return data ? data->Capacity() - data->Count() : 0;
    case SSSMode::ConcPop:
      return storage.ConcurrentPopables();
    case SSSMode::ConcPush:
      return storage.ConcurrentPushables();
    case SSSMode::ConcTotal:
      return storage.ConcurrentPopables() + storage.ConcurrentPushables();
    case SSSMode::Distance:
      return Distance(storage, sparams);
    case SSSMode::DistanceSqr:
      return Distance(storage, sparams) * Distance(storage, sparams);
    case SSSMode::InQueueCount:
      return static_cast<float>(WaitingAt(storage.InPort()).size());
    case SSSMode::InQueueFutureSum: {
      float sum = 0;
      for (IPositionQueueable* one : WaitingAt(storage.InPort())) {
        const auto* transporter = dynamic_cast<const ITransporter*>(one);
        if (transporter && transporter->Data()) sum += transporter->Data()->Count();
      }
      return sum;
    }
    default:
      return 0;
  }
}

}  // namespace

IStorage* SmartStorageSelector::Select(const std::vector<IStorage*>& storages,
                                       const SSSParams& sparams) const {
  IStorage* best = nullptr;
  std::vector<float> least;
  for (IStorage* storage : storages) {
    if (!storage->CanRequest(sparams.action)) continue;
    std::vector<float> values;
    for (const SSSEntry& entry : entries) {
      float sum = 0;
      for (const SSSLine& line : entry.lines) {
        sum += Measure(*storage, line.mode, sparams) * (line.reverse ? -1.0f : 1.0f);
      }
      values.push_back(sum);
    }
    if (best && !(values < least)) continue;
    best = storage;
    least = std::move(values);
  }
  return best;
}
