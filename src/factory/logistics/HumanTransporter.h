#pragma once
#include <memory>
#include <vector>

#include "factory/logistics/ITransporter.h"
#include "factory/logistics/PositionQueue.h"

class SmartStorageSelector;
class StoragePack;
class StorageRequest;
class WorkerCommon;
namespace ElbrinExtra::Pathing {
class SimpleMover;
}

/// Somebody who walks between storages and carries goods. What he carries lies in a storage of his own: when
/// that is empty he fetches, otherwise he delivers. He queues where others wait.
class HumanTransporter : public engine::Component, public ITransporter, public IPositionQueueable {
  DESCRIBED(HumanTransporter, engine::Component)

 public:
  engine::Ref<StoragePack> srcPack, dstPack;
  engine::Ref<SmartStorageSelector> srcSelector, dstSelector;  // none: the fullest, and the emptiest
  engine::Ref<FixedTransporterQueue> idleQueue;                // where he stands without work
  float flyDuration = 0.2f;                                    // of each package, in seconds
  float jumpHeight = 4;                                        // of its arc
  float retryInterval = 0.5f;                                  // between two looks for work
  bool lateDequeue = false;  // he keeps his place in a queue until he walks away

  IStorageData* Data() const override { return data_.Get(); }
  void Setup(IStorageData* data) override;
  // The one to which he goes, or where he stands.
  IStorage* Src() const override { return isFetching_ ? target_.Get() : nullptr; }
  IStorage* Dst() const override { return isFetching_ ? nullptr : target_.Get(); }
  std::vector<IStorage*> Srcs() const;
  std::vector<IStorage*> Dsts() const;

  // On his object or below.
  IStorage* Storage() const;
  WorkerCommon* Worker() const;
  ElbrinExtra::Pathing::SimpleMover* Mover() const;

  void OnQueueIndex(IPositionQueue& queue, std::int32_t index, const LocationData& location,
                    engine::Object* extraData) override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  engine::Routine Work();
  void FindNextTarget();
  void WalkTo(const LocationData& place, std::int32_t index);
  void OnArrived(const LocationData& place, std::int32_t index);
  bool IsPerforming() const;
  engine::Routine PerformOnceTurned();
  void Perform();
  void FinishAtTarget();
  void LeaveLateQueues();

  engine::Ref<IStorageData> data_;
  mutable engine::Ref<IStorage> storage_;
  mutable engine::Ref<WorkerCommon> worker_;

  engine::Ref<IStorage> target_;
  engine::Ref<IPositionQueue> queue_;  // at the target
  bool isFetching_ = false;            // from the target
  std::int32_t lastStandIndex_ = 0;    // his place in the queue when he last arrived
  std::vector<engine::Ref<IPositionQueue>> lateQueues_;
  engine::RoutineHandle turn_, jump_;         // his own, and that of a package
  std::weak_ptr<StorageRequest> pop_, push_;  // while one package changes its storage
};
