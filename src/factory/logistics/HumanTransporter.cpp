#include "factory/logistics/HumanTransporter.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/IStorage.h"
#include "factory/logistics/Port.h"
#include "factory/logistics/SmartStorageSelector.h"
#include "factory/logistics/StoragePack.h"
#include "factory/logistics/StorageRequestHelper.h"
#include "motion/SimpleMover.h"
#include "motion/components/WorkerAvatar.h"
#include "motion/components/WorkerCommon.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/Logger.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(HumanTransporter) {
  type.Field<&HumanTransporter::srcPack>("srcPack");
  type.Field<&HumanTransporter::dstPack>("dstPack");
  type.Field<&HumanTransporter::srcSelector>("srcSelector");
  type.Field<&HumanTransporter::dstSelector>("dstSelector");
  type.Field<&HumanTransporter::idleQueue>("idleQueue");
  type.Field<&HumanTransporter::flyDuration>("flyDuration");
  type.Field<&HumanTransporter::jumpHeight>("jumpHeight");
  type.Field<&HumanTransporter::retryInterval>("retryInterval");
  type.Field<&HumanTransporter::lateDequeue>("lateDequeue");
}

namespace {
constexpr int kHoldLayer = 1;  // of the figure's animations: arms that carry
}

std::vector<IStorage*> HumanTransporter::Srcs() const { return StoragesOf(srcPack); }
std::vector<IStorage*> HumanTransporter::Dsts() const { return StoragesOf(dstPack); }
IStorage* HumanTransporter::Storage() const { return AutoGetAndCache(this, storage_, true); }
WorkerCommon* HumanTransporter::Worker() const { return AutoGetAndCache(this, worker_, true); }
ElbrinExtra::Pathing::SimpleMover* HumanTransporter::Mover() const {
  return Worker() ? Worker()->Mover() : nullptr;
}

void HumanTransporter::Setup(IStorageData* data) {
  data_ = data;
  if (Storage()) Storage()->Setup(data);
}

// ---- life

void HumanTransporter::OnEnable() {
  target_ = nullptr;
  StartRoutine(Work());
}

/// Others wait behind him, in queues and at storages.
void HumanTransporter::OnDisable() {
  StopAllRoutines();
  if (Mover()) Mover()->Stop();
  for (const auto& request : {pop_.lock(), push_.lock()}) {
    if (request) request->OnCompleted();
  }
  if (queue_) queue_->Dequeue(*this);
  if (idleQueue) idleQueue->Dequeue(*this);
  LeaveLateQueues();
}

engine::Routine HumanTransporter::Work() {
  if (!Storage() || !Mover()) {
    Logger::Error<HumanTransporter>(this, "A porter needs a storage and a worker with a mover");
    co_return;
  }
  co_await engine::Until([this] { return static_cast<bool>(data_); });
  for (;;) {
    if (!target_) {
      FindNextTarget();
    } else if (lastStandIndex_ <= 0 && !Mover()->IsMoving() && !Mover()->IsRotating()) {
      Perform();
    }
    co_await engine::Seconds(retryInterval);
  }
}

// ---- on his way

void HumanTransporter::FindNextTarget() {
  if (!data_) return;
  jump_.Stop();
  isFetching_ = Storage()->NetCount() <= 0;
  const StorageAction action = isFetching_ ? StorageAction::Pop : StorageAction::Push;
  const std::vector<IStorage*> storages = isFetching_ ? Srcs() : Dsts();
  const auto& selector = isFetching_ ? srcSelector : dstSelector;
  target_ = selector ? selector->Select(storages, {action, &Owner()}) : ChooseStorage(storages, action);
  if (!target_) {
    if (idleQueue) idleQueue->Queue(*this);
    return;
  }
  const IPort* port = isFetching_ ? target_->OutPort() : target_->InPort();
  queue_ = IPortExtensions::FindTransporterQueue<IPositionQueue>(port);
  if (queue_) {
    if (std::erase(lateQueues_, queue_) > 0) queue_->Dequeue(*this);
    queue_->Queue(*this, dynamic_cast<engine::Object*>(target_.Get()));
  } else if (const engine::SceneObject* place = IStorageExt::GetActionPoint(*target_, action)) {
    Logger::Detail<HumanTransporter>(this, "Move without queue");
    WalkTo(LocationData(*place), 0);
  }
}

void HumanTransporter::OnQueueIndex(IPositionQueue& queue, std::int32_t index, const LocationData& location,
                                    engine::Object* extraData) {
  const bool isIdle = &queue == idleQueue.Get() && !target_;
  const bool isAtTarget = target_ && extraData == dynamic_cast<engine::Object*>(target_.Get());
  if (isIdle || isAtTarget) WalkTo(location, index);
}

void HumanTransporter::WalkTo(const LocationData& place, std::int32_t index) {
  if (target_ && idleQueue) idleQueue->Dequeue(*this);
  LeaveLateQueues();
  turn_.Stop();
  if (WorkerAvatar* avatar = Worker()->Avatar()) {
    avatar->SetAnimationWalkSpeed(Mover()->moveSpeed);
    avatar->AnimateToState("walk");
  }
  Worker()->MoveTo(place.Position(), 0, {this, [this, place, index] { OnArrived(place, index); }});
}

void HumanTransporter::OnArrived(const LocationData& place, std::int32_t index) {
  if (WorkerAvatar* avatar = Worker()->Avatar()) avatar->AnimateToState("idle");
  Mover()->SetTargetForward(place.Forward());
  lastStandIndex_ = index;
  if (index > 0 || !target_) return;
  turn_ = StartRoutine(PerformOnceTurned());
}

engine::Routine HumanTransporter::PerformOnceTurned() {
  co_await Mover()->WaitUntilDoneRotating();
  Perform();
}

void HumanTransporter::LeaveLateQueues() {
  for (const auto& queue : std::exchange(lateQueues_, {})) {
    if (queue) queue->Dequeue(*this);
  }
}

// ---- at a storage

bool HumanTransporter::IsPerforming() const {
  return !pop_.expired() || !push_.expired() || jump_.IsRunning();
}

/// One package after the other, as long as there are some and there is room.
void HumanTransporter::Perform() {
  if (IsPerforming()) return;
  IStorage* from = isFetching_ ? target_.Get() : Storage();
  IStorage* to = isFetching_ ? Storage() : target_.Get();
  if (!from || !to || !from->CanRequest(StorageAction::Pop) || !to->CanRequest(StorageAction::Push)) {
    return FinishAtTarget();
  }
  const auto pop = engine::Make<PopRequest>();
  const auto push = engine::Make<PushRequest>();
  pop_ = pop;
  push_ = push;
  const auto exchange = [this](IStorage& popSt, const auto& popReq, IPackage*, IStorage& pushSt,
                               const auto& pushReq, const StoragePushLocation& place) {
    IPackage* package = popSt.Pop();  // somebody may have emptied it
    popReq->OnCompleted();
    if (package) {
      place.CommonJump(*package, jumpHeight, flyDuration);
      pushSt.Push(*package);
      if (WorkerAvatar* avatar = Worker()->Avatar()) {
        avatar->AnimateLayerWeight(kHoldLayer, isFetching_ ? 1 : 0, 0.2f);
      }
    }
    pushReq->OnCompleted();
    jump_ = Extensions::Delay(*this, package ? flyDuration : 0, [this] {
      jump_ = {};
      Perform();
    });
  };
  StorageRequestHelper::DualRequest(*this, *from, *to, pop, push, isFetching_, exchange);
}

void HumanTransporter::FinishAtTarget() {
  if (queue_ && lateDequeue) {
    lateQueues_.push_back(queue_);
  } else if (queue_) {
    queue_->Dequeue(*this);
  }
  queue_ = nullptr;
  target_ = nullptr;
  FindNextTarget();
}
