#pragma once
#include "engine/reflect/WiredEvent.h"
#include "screens/common/UpgraderViewBase.h"

namespace Corvane {

namespace Idle {
class AUpgradedManager;
}

/// Sells the levels of any upgradable.
class CommonUpgraderView : public UpgraderViewBase<Idle::Upgradable> {
  DESCRIBED(CommonUpgraderView, UpgraderViewBase<Idle::Upgradable>)

 public:
  engine::WiredEvent<> OnUpgradeEvent;
  // What players read is shownFrom + shownPer * its value.
  double shownFrom = 0, shownPer = 1;
  bool perFirstLevel = false;  // its value in those of the first level

  // What a row says of it, with units.
  std::string LevelText() const;
  std::string NowText() const;
  std::string NextText() const;
  /// Nothing more can be had for money: it has its highest level, or is as good as it gets.
  static bool HasNoMore(const Idle::Upgradable& one);
  bool IsFull() const { return !Data() || HasNoMore(*Data()); }
  /// Others wait for those who become quicker by it.
  bool IsAwaited() const;
  /// Hardly anything in the yard pays back sooner, or makes orders better. Arrows lead here.
  bool IsBest() const;
  /// That goes for one of the levels that somebody sells.
  static bool HasBest(const Idle::AUpgradedManager& seller);
  /// The next milestone, or else the highest level.
  std::string GoalText() const;
  /// What it is worth to the player, where that is not its own value but grows with it.
  SecuredDouble Worth() const { return worth_; }
  void SetWorth(SecuredDouble worth);

  /// A press. Whoever lets go of a button that he held wants no more.
  void UpgradeOnce();
  /// Comes again and again while a finger stays on the button, and buys more levels each time. It ends at the
  /// next milestone, before half of the player's money is gone, and when a level costs much, and more than
  /// the first one.
  void UpgradeOn();
  void TriggerChangeAll() { TriggerChanged(FlagAll); }
  using IDataProvider::TriggerChanged;
  void TriggerChanged() { TriggerChanged(FlagUpgrade); }

 protected:
  void Listen(bool listen) override;

 private:
  SecuredDouble Shown(SecuredDouble value) const;
  void OnLevelBought(Idle::Upgradable& upgradable);
  bool IsHeld() const;

  SecuredDouble worth_ = 0;  // none
  SecuredDouble firstPrice_ = 0, firstBalance_ = 0;
  double lastHold_ = -1;  // when a finger was last seen on the button
  int holds_ = 0;         // how often since it came
  bool isHoldOver_ = false;
  double lastBought_ = -1;  // many levels at once are heard once
};

}  // namespace Corvane
