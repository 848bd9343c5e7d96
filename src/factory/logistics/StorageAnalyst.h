#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/reflect/Member.h"
#include "engine/scene/Component.h"

class IStorage;

/// Marks a measure for whoever lists them: as a percentage, or as it is.
struct StorageAnalyzableAttribute : engine::Attribute {
  explicit StorageAnalyzableAttribute(bool percent = false) : percent(percent) {}
  bool percent;
};

class IStorageAnalyst {
 public:
  virtual ~IStorageAnalyst() = default;
};

/// Measures how busy the storage on its object or below is, for whoever tunes a factory.
class StorageAnalyst : public engine::Component, public IStorageAnalyst {
  DESCRIBED(StorageAnalyst, engine::Component)

 public:
  float pushedCount = 0, popedCount = 0;                                 // volume
  float lifeTime = 0, emptyTime = 0, fullTime = 0, approxQueueTime = 0;  // in seconds

  IStorage* Storage() const;
  float AvgTimePerAction() const { return PerSecond(pushedCount + popedCount); }
  float QueueJamRatio() const { return PerSecond(approxQueueTime); }
  float FullRatio() const { return PerSecond(fullTime); }
  float UnoptimizedRatio() const { return PerSecond(emptyTime + fullTime); }

  void OnStart() override;
  void OnFrame() override;

 private:
  float PerSecond(float sum) const { return lifeTime > 0 ? sum / lifeTime : 0; }
  void OnStorageChanged();
  mutable engine::Ref<IStorage> storage_;
  std::optional<float> oldCount_;
};

/// The same for some storages together: their sums, and the averages of their measures.
class GroupedStorageAnalyst : public IStorageAnalyst {
  DESCRIBED(GroupedStorageAnalyst)

 public:
  explicit GroupedStorageAnalyst(std::vector<engine::Ref<StorageAnalyst>> all) : analysts(std::move(all)) {}
  const std::vector<engine::Ref<StorageAnalyst>> analysts;

  std::int32_t TotalPushed() const { return static_cast<std::int32_t>(Sum(&StorageAnalyst::pushedCount)); }
  std::int32_t TotalPopped() const { return static_cast<std::int32_t>(Sum(&StorageAnalyst::popedCount)); }
  float TotalApproxQueueTime() const { return Sum(&StorageAnalyst::approxQueueTime); }
  float AvgTimePerAction() const { return Average(&StorageAnalyst::AvgTimePerAction); }
  float QueueJamRatio() const { return Average(&StorageAnalyst::QueueJamRatio); }
  float FullRatio() const { return Average(&StorageAnalyst::FullRatio); }
  float UnoptimizedRatio() const { return Average(&StorageAnalyst::UnoptimizedRatio); }

 private:
  template <class M> float Sum(M measure) const {
    float sum = 0;
    for (const auto& analyst : analysts) {
      if (analyst) sum += std::invoke(measure, *analyst);
    }
    return sum;
  }
  template <class M> float Average(M measure) const {
    return analysts.empty() ? 0 : Sum(measure) / static_cast<float>(analysts.size());
  }
};
