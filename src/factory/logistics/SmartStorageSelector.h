#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "factory/logistics/StorageRequest.h"

class IStorage;

/// What a storage can be judged by.
enum class SSSMode : std::int32_t {
  None = 0,
  Count = 10,
  NetCount = 11,
  EmptyCount = 12,
  ConcPop = 31,
  ConcPush = 32,
  ConcTotal = 33,
  Distance = 100,
  DistanceSqr = 101,
  InQueueCount = 200,  // of those who wait to bring something
  InQueueFutureSum = 201,
  OutQueueCount = InQueueCount,
  OutQueueFutureSum = InQueueCount
};
DESCRIBED_ENUM(SSSMode, None, Count, NetCount, EmptyCount, ConcPop, ConcPush, ConcTotal, Distance,
               DistanceSqr, InQueueCount, InQueueFutureSum, OutQueueCount, OutQueueFutureSum)

struct SSSLine {
  DESCRIBED(SSSLine)
  SSSMode mode{};
  bool reverse = false;  // more is better
};
struct SSSEntry {
  DESCRIBED(SSSEntry)
  std::vector<SSSLine> lines;  // added up
};
struct SSSParams {
  StorageAction action{};
  engine::SceneObject* obj = nullptr;  // from whom distances count
};

/// Chooses among storages: the least by the first entry, among equal ones by the next, and so on.
class SmartStorageSelector : public engine::Component {
  DESCRIBED(SmartStorageSelector, engine::Component)

 public:
  std::vector<SSSEntry> entries;
  /// Null when none can serve the action.
  virtual IStorage* Select(const std::vector<IStorage*>& storages, const SSSParams& sparams) const;
};
