#pragma once
#include <string>

#include "ui/framework/popups/Popup.h"

namespace Corvane::Idle {
class World;
}

/// Covers the way to another world, and leaves when the player is there.
class WorldTransitionPopup : public Corvane::Popup {
  DESCRIBED(WorldTransitionPopup, Corvane::Popup)

 public:
  /// Before or after the change of worlds begins. One that does not begin uncovers the game again.
  static void Show(Corvane::Idle::World& targetWorld);

  Corvane::Idle::World* TargetWorld() const { return targetWorld_.Get(); }
  /// To the factory.
  bool IsReturning() const;
  /// Whether a sign can say where it goes.
  bool IsKnown() const;
  /// What is played there.
  std::string WorldName() const;
  /// Up to three, one more each half second.
  const std::string& Dots() const { return dots_; }
  void RefreshUI() { TriggerChanged("update"); }

  void OnEnable() override;
  void OnDisable() override { counting_.Stop(); }

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnShown() override;
  void OnPaused() override { Dismiss(false); }  // only another journey can cover this one, which is over then
  void OnBeginDismiss(bool animated, float duration) override;
  void OnDismissed() override { dots_.clear(); }

 private:
  engine::Routine CountDots();
  engine::Routine LeaveOnArrival();
  void SetAlpha(float alpha);

  engine::Ref<Corvane::Idle::World> targetWorld_;
  std::string dots_;
  engine::RoutineHandle counting_;
};
