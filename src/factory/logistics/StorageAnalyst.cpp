#include "factory/logistics/StorageAnalyst.h"

#include <cmath>

#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/logistics/IStorage.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(StorageAnalyst) {
  using Self = StorageAnalyst;
  using Mark = StorageAnalyzableAttribute;
  type.Field<&Self::pushedCount>("pushedCount").Runtime().With<Mark>();
  type.Field<&Self::popedCount>("popedCount").Runtime().With<Mark>();
  type.Field<&Self::lifeTime>("lifeTime").Runtime().With<Mark>();
  type.Field<&Self::emptyTime>("emptyTime").Runtime().With<Mark>();
  type.Field<&Self::fullTime>("fullTime").Runtime().With<Mark>();
  type.Field<&Self::approxQueueTime>("approxQueueTime").Runtime().With<Mark>();
  type.Property<&Self::AvgTimePerAction>("AvgTimePerAction").With<Mark>();
  type.Property<&Self::QueueJamRatio>("QueueJamRatio").With<Mark>(true);
  type.Property<&Self::FullRatio>("FullRatio").With<Mark>(true);
  type.Property<&Self::UnoptimizedRatio>("UnoptimizedRatio").With<Mark>(true);
}
DESCRIBE(GroupedStorageAnalyst) {
  using Self = GroupedStorageAnalyst;
  using Mark = StorageAnalyzableAttribute;
  type.Property<&Self::TotalPushed>("TotalPushed").With<Mark>();
  type.Property<&Self::TotalPopped>("TotalPopped").With<Mark>();
  type.Property<&Self::TotalApproxQueueTime>("TotalApproxQueueTime");
  type.Property<&Self::AvgTimePerAction>("AvgTimePerAction").With<Mark>();
  type.Property<&Self::QueueJamRatio>("QueueJamRatio").With<Mark>(true);
  type.Property<&Self::FullRatio>("FullRatio").With<Mark>(true);
  type.Property<&Self::UnoptimizedRatio>("UnoptimizedRatio").With<Mark>(true);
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
