#pragma once
#include "app/life/AWorldManager.h"
#include "model/values/SecuredDouble.h"
#include "utility/core/Ranges.h"
#include "utility/runtime/IUpdatee.h"

/// When players can skip a wait again, and how long offers stay away. Who plays without advertisements skips
/// for nothing, but not as often as he likes.
class WorldMisc : public AWorldManager, public ElbrinExtra::IIntervalUpdatee {
  DESCRIBED(WorldMisc, AWorldManager)

 public:
  // ---- authored, in seconds
  ElbrinExtra::RangeFloat x2SpeedDuration{60, 90}, x2SpeedDuration_AdFree{180, 270};
  ElbrinExtra::RangeFloat flashSaleDuration{120, 150}, flashSaleDuration_AdFree{300, 375};
  float orderSkipInterval_AdFree = 1800, flashSaleInterval_AdFree = 1800;
  float constructionSiteSkipInterval_AdFree = 1800, constructionOrderSkipInterval_AdFree = 1800;
  float constructionSkipInterval_AdFree = 1800;
  double offlineDiamondCost = 20, offlineDiamondCost_AdFree = 10;

  // ---- saved. Times are those of the device's clock, in UTC.
  SecuredDouble LastTime_NewOrderSkip, Cooldown_NewOrderSkip;
  SecuredDouble LastTime_FlashSaleActivate;
  bool LastTime_FlashSaleActivateFlag = false;
  SecuredDouble LastTime_ConstructionSiteSkip;
  SecuredDouble LastTime_ConstructionOrderSkip, Cooldown_ConstructionOrderSkip;
  SecuredDouble LastTime_ConstructionSkip;

  bool AdFree() const;
  float X2SpeedPeriod() const { return (AdFree() ? x2SpeedDuration_AdFree : x2SpeedDuration).Rnd(); }
  float FlashSalePeriod() const { return (AdFree() ? flashSaleDuration_AdFree : flashSaleDuration).Rnd(); }
  double OfflineDiamondCost() const { return AdFree() ? offlineDiamondCost_AdFree : offlineDiamondCost; }
  float OrderSkipInterval_AdFree() const { return orderSkipInterval_AdFree; }
  float FlashSaleInterval_AdFree() const { return flashSaleInterval_AdFree; }
  float ConstructionSiteSkipInterval_AdFree() const { return constructionSiteSkipInterval_AdFree; }
  float ConstructionOrderSkipInterval_AdFree() const { return constructionOrderSkipInterval_AdFree; }
  float ConstructionSkipInterval_AdFree() const { return constructionSkipInterval_AdFree; }
  static double CurrentTime();

  std::string Key() const override { return "WorldMisc"; }
  void Begin() override;
  void Shutdown() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  /// The cooldowns run only while there is nothing else to do.
  void DoUpdateInterval(ElbrinExtra::IntervalUpdate& entry) override;
};
