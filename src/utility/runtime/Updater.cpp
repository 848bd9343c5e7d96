#include "utility/runtime/Updater.h"

#include <algorithm>

#include "engine/object/Static.h"
#include "engine/time/FrameTime.h"
#include "engine/tween/Tween.h"
#include "utility/runtime/DummyMono.h"

using namespace engine;

namespace ElbrinExtra {
namespace {

/// The running instance; null until something registers.
Ref<Updater>& Instance() { return Static<Ref<Updater>>(); }

}  // namespace

TweenPhase UpdateTypeExt::GetTweenUpdateType(UpdateType type) {
  switch (type) {
    case UpdateType::Late:
      return TweenPhase::Late;
    case UpdateType::Fixed:
      return TweenPhase::Physics;
    default:
      return TweenPhase::Frame;
  }
}

Updater& Updater::Universal() {
  Ref<Updater>& instance = Instance();
  if (!instance) instance = DummyMono::CreateHost("QE_Updater", "QE_Updater")->Owner().Add<Updater>();
  return *instance;
}

bool Updater::NotCreated() { return !Instance(); }

// ---- registration

void Updater::Register(const Ref<IUpdatee>& iu, UpdateType updateType, bool realtime) {
  Universal().DoRegister(iu, updateType, realtime);
}

void Updater::Unregister(const Ref<IUpdatee>& iu, UpdateType updateType, bool realtime) {
  if (!NotCreated()) Universal().DoUnregister(iu, updateType, realtime);
}

void Updater::UnregisterAll(const Ref<IUpdatee>& iu) {
  if (!NotCreated()) Universal().DoUnregisterAll(iu);
}

bool Updater::IsRegistered(const Ref<IUpdatee>& iu) {
  return !NotCreated() && Universal().CheckIsRegistered(iu);
}

std::shared_ptr<IntervalUpdate> Updater::RegisterInterval(const Ref<IIntervalUpdatee>& iu, float interval,
                                                          int count, bool realtime) {
  return Universal().DoRegisterInterval(iu, interval, count, realtime);
}

void Updater::UnregisterInterval(const Ref<IIntervalUpdatee>& iu) {
  if (!NotCreated()) Universal().DoUnregisterInterval(iu);
}

void Updater::UnregisterInterval(IntervalUpdate& entry) {
  if (!NotCreated()) Universal().DoUnregisterInterval(entry);
}

void Updater::DoRegister(const Ref<IUpdatee>& iu, UpdateType updateType, bool realtime) {
  for (UpdateSet& set : sets_) {
    if (set.realtime == realtime && UpdateTypeExt::Contains(set.updateType, updateType)) set.Add(iu);
  }
}

void Updater::DoUnregister(const Ref<IUpdatee>& iu, UpdateType updateType, bool realtime) {
  for (UpdateSet& set : sets_) {
    if (set.realtime == realtime && UpdateTypeExt::Contains(set.updateType, updateType)) set.Remove(iu);
  }
}

void Updater::DoUnregisterAll(const Ref<IUpdatee>& iu) {
  DoUnregister(iu, UpdateType::All, true);
  DoUnregister(iu, UpdateType::All, false);
}

bool Updater::CheckIsRegistered(const Ref<IUpdatee>& iu) const {
  return std::any_of(sets_.begin(), sets_.end(), [&](const UpdateSet& set) { return set.Contains(iu); });
}

std::shared_ptr<IntervalUpdate> Updater::DoRegisterInterval(const Ref<IIntervalUpdatee>& iu, float interval,
                                                            int count, bool realtime) {
  auto& list = isIntervalUpdating_ ? queuedAdds_ : intervalUpdates_;
  return list.emplace_back(Make<IntervalUpdate>(iu, interval, count, realtime));
}

void Updater::DoUnregisterInterval(const Ref<IIntervalUpdatee>& iu) {
  // What has just been queued, too: it would tick for ever.
  for (const auto* list : {&intervalUpdates_, &queuedAdds_}) {
    for (const auto& entry : *list) {
      if (entry->updatee == iu) entry->MarkRemove();
    }
  }
}

// ---- passes

void Updater::OnFrame() {
  sets_[0].Update(Time().delta);
  sets_[3].Update(Time().realDelta);
  UpdateIntervals();
}

void Updater::OnPhysics() {
  sets_[1].Update(Time().physicsStep);
  sets_[4].Update(Time().RealPhysicsStep());
}

void Updater::OnLate() {
  sets_[2].Update(Time().delta);
  sets_[5].Update(Time().realDelta);
}

void Updater::UpdateIntervals() {
  intervalUpdates_.insert(intervalUpdates_.end(), queuedAdds_.begin(), queuedAdds_.end());
  queuedAdds_.clear();
  isIntervalUpdating_ = true;  // also after one of them has thrown, until the next pass is complete
  const float delta = Time().delta, realDelta = Time().realDelta;
  bool anyMarked = false;
  for (std::size_t i = 0; i < intervalUpdates_.size(); ++i) {
    IntervalUpdate& entry = *intervalUpdates_[i];
    if (entry.CanContinue()) {
      entry.Continue(entry.realtime ? realDelta : delta);
    } else {
      entry.MarkRemove();
    }
    anyMarked |= entry.IsMarkedRemove();
  }
  isIntervalUpdating_ = false;
  if (anyMarked) std::erase_if(intervalUpdates_, [](const auto& entry) { return entry->IsMarkedRemove(); });
}

void Updater::OnDestroy() {
  for (UpdateSet& set : sets_) set.Clear();
  intervalUpdates_.clear();
  queuedAdds_.clear();
}

}  // namespace ElbrinExtra
