#pragma once
#include "engine/reflect/WiredEvent.h"
#include "screens/common/UpgraderViewBase.h"

namespace Corvane {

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
  bool IsFull() const;
  /// The next milestone, or else the highest level.
  std::string GoalText() const;
  /// What it is worth to the player, where that is not its own value but grows with it.
  SecuredDouble Worth() const { return worth_; }
  void SetWorth(SecuredDouble worth);

  using IDataProvider::TriggerChanged;
  void TriggerChanged() { TriggerChanged(FlagUpgrade); }

 protected:
  void Listen(bool listen) override;

 private:
  SecuredDouble Shown(SecuredDouble value) const;
  void OnLevelBought(Idle::Upgradable& /*upgradable*/) { OnUpgradeEvent(); }

  SecuredDouble worth_ = 0;  // none
};

}  // namespace Corvane
