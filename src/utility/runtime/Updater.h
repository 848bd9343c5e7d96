#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "utility/runtime/IntervalUpdate.h"
#include "utility/runtime/UpdateSet.h"

namespace ElbrinExtra {

/// The shared tick service, for whatever is no component, or wants no engine callback of its own. Its one
/// instance is made when something first registers. It owns nothing: those that die are dropped.
class Updater : public engine::Component {
 public:
  using UpdateSet = ElbrinExtra::UpdateSet;
  using IntervalUpdate = ElbrinExtra::IntervalUpdate;

  /// `realtime` calls tell the time that passed without the time scale.
  static void Register(const engine::Ref<IUpdatee>& iu, UpdateType updateType = UpdateType::Normal,
                       bool realtime = false);
  static void Unregister(const engine::Ref<IUpdatee>& iu, UpdateType updateType = UpdateType::Normal,
                         bool realtime = false);
  static void UnregisterAll(const engine::Ref<IUpdatee>& iu);
  static bool IsRegistered(const engine::Ref<IUpdatee>& iu);

  static std::shared_ptr<IntervalUpdate> RegisterInterval(const engine::Ref<IIntervalUpdatee>& iu,
                                                          float interval = 1, int count = -1,
                                                          bool realtime = false);
  static void UnregisterInterval(const engine::Ref<IIntervalUpdatee>& iu);
  static void UnregisterInterval(IntervalUpdate& entry);

  static Updater& Universal();
  static bool NotCreated();

  // What the operations above ask of the one instance.
  void DoRegister(const engine::Ref<IUpdatee>& iu, UpdateType updateType, bool realtime);
  void DoUnregister(const engine::Ref<IUpdatee>& iu, UpdateType updateType, bool realtime);
  void DoUnregisterAll(const engine::Ref<IUpdatee>& iu);
  bool CheckIsRegistered(const engine::Ref<IUpdatee>& iu) const;
  std::shared_ptr<IntervalUpdate> DoRegisterInterval(const engine::Ref<IIntervalUpdatee>& iu, float interval,
                                                     int count, bool realtime);
  void DoUnregisterInterval(const engine::Ref<IIntervalUpdatee>& iu);
  void DoUnregisterInterval(IntervalUpdate& entry) { entry.MarkRemove(); }

  const UpdateSet& NormalSet() const { return sets_[0]; }
  const UpdateSet& FixedSet() const { return sets_[1]; }
  const UpdateSet& LateSet() const { return sets_[2]; }
  const UpdateSet& NormalSetRealtime() const { return sets_[3]; }
  const UpdateSet& FixedSetRealtime() const { return sets_[4]; }
  const UpdateSet& LateSetRealtime() const { return sets_[5]; }
  const std::array<UpdateSet, 6>& AllUpdateSets() const { return sets_; }
  const std::vector<std::shared_ptr<IntervalUpdate>>& IntervalUpdates() const { return intervalUpdates_; }
  /// Those that were registered while the others had their turn: theirs comes with the next frame.
  const std::vector<std::shared_ptr<IntervalUpdate>>& IntervalUpdates_QueuedAdds() const {
    return queuedAdds_;
  }
  bool IsIntervalUpdating() const { return isIntervalUpdating_; }

  void OnFrame() override;
  void OnLate() override;
  void OnPhysics() override;
  void OnDestroy() override;

 private:
  void UpdateIntervals();

  std::array<UpdateSet, 6> sets_{{{UpdateType::Normal, false},
                                  {UpdateType::Fixed, false},
                                  {UpdateType::Late, false},
                                  {UpdateType::Normal, true},
                                  {UpdateType::Fixed, true},
                                  {UpdateType::Late, true}}};
  std::vector<std::shared_ptr<IntervalUpdate>> intervalUpdates_, queuedAdds_;
  bool isIntervalUpdating_ = false;
};

}  // namespace ElbrinExtra
