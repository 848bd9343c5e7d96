#include "utility/runtime/Updater.h"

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
  for (UpdateSet& set : Universal().sets_) {
    if (set.realtime == realtime && UpdateTypeExt::Contains(set.updateType, updateType)) set.Add(iu);
  }
}

void Updater::Unregister(const Ref<IUpdatee>& iu, UpdateType updateType, bool realtime) {
  if (NotCreated()) return;
  for (UpdateSet& set : Universal().sets_) {
    if (set.realtime == realtime && UpdateTypeExt::Contains(set.updateType, updateType)) set.Remove(iu);
  }
}

void Updater::UnregisterAll(const Ref<IUpdatee>& iu) {
  Unregister(iu, UpdateType::All, true);
  Unregister(iu, UpdateType::All, false);
}

bool Updater::IsRegistered(const Ref<IUpdatee>& iu) {
  if (NotCreated()) return false;
  for (const UpdateSet& set : Universal().sets_) {
    if (set.Contains(iu)) return true;
  }
  return false;
}

std::shared_ptr<IntervalUpdate> Updater::RegisterInterval(const Ref<IIntervalUpdatee>& iu, float interval,
                                                          int count, bool realtime) {
  return Universal().intervalUpdates_.emplace_back(Make<IntervalUpdate>(iu, interval, count, realtime));
}

void Updater::UnregisterInterval(const Ref<IIntervalUpdatee>& iu) {
  if (NotCreated()) return;
  for (const auto& entry : Universal().intervalUpdates_) {
    if (entry->updatee == iu) entry->MarkRemove();
  }
}

void Updater::UnregisterInterval(IntervalUpdate& entry) {
  if (!NotCreated()) entry.MarkRemove();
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
  const float delta = Time().delta, realDelta = Time().realDelta;
  const std::size_t count = intervalUpdates_.size();  // what a call registers waits for the next pass
  bool anyMarked = false;
  for (std::size_t i = 0; i < count && i < intervalUpdates_.size(); ++i) {
    IntervalUpdate& entry = *intervalUpdates_[i];
    if (entry.CanContinue()) {
      entry.Continue(entry.realtime ? realDelta : delta);
    } else {
      entry.MarkRemove();
    }
    anyMarked |= entry.IsMarkedRemove();
  }
  if (anyMarked) std::erase_if(intervalUpdates_, [](const auto& entry) { return entry->IsMarkedRemove(); });
}

void Updater::OnDestroy() {
  for (UpdateSet& set : sets_) set.Clear();
  intervalUpdates_.clear();
}

}  // namespace ElbrinExtra
