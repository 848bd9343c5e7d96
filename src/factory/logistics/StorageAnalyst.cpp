#include "factory/logistics/StorageAnalyst.h"

#include <cmath>

#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/logistics/IStorage.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(StorageAnalyst) {
  type.Field<&StorageAnalyst::pushedCount>("pushedCount").Runtime();
  type.Field<&StorageAnalyst::popedCount>("popedCount").Runtime();
  type.Field<&StorageAnalyst::lifeTime>("lifeTime").Runtime();
  type.Field<&StorageAnalyst::emptyTime>("emptyTime").Runtime();
  type.Field<&StorageAnalyst::fullTime>("fullTime").Runtime();
  type.Field<&StorageAnalyst::approxQueueTime>("approxQueueTime").Runtime();
  type.Property<&StorageAnalyst::AvgTimePerAction>("AvgTimePerAction");
  type.Property<&StorageAnalyst::QueueJamRatio>("QueueJamRatio");
  type.Property<&StorageAnalyst::FullRatio>("FullRatio");
  type.Property<&StorageAnalyst::UnoptimizedRatio>("UnoptimizedRatio");
}

IStorage* StorageAnalyst::Storage() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, storage_, true);
}

void StorageAnalyst::OnStart() {
  IStorageData* data = Storage() ? Storage()->Data() : nullptr;
  if (data) data->OnChanged.Set<&StorageAnalyst::OnStorageChanged>(this);
}

void StorageAnalyst::OnStorageChanged() {
  const float count = Storage() && Storage()->Data() ? Storage()->Data()->Count() : 0;
  const float change = count - oldCount_.value_or(count);
  (change > 0 ? pushedCount : popedCount) += std::abs(change);
  oldCount_ = count;
}

void StorageAnalyst::OnFrame() {
  const IStorageData* data = Storage() ? Storage()->Data() : nullptr;
  if (!data) return;
  const float seconds = engine::Time().delta, count = data->Count();
  lifeTime += seconds;
  if (count <= 0) {
    emptyTime += seconds;
  } else if (count >= data->Capacity()) {
    fullTime += seconds;
  }
  if (Storage()->NetCount() != count) approxQueueTime += seconds;
}
