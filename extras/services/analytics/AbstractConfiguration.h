#pragma once
#include <string>

#include "engine/reflect/Type.h"

/// What a service can set for the game from afar. Each property has its key there.
class AbstractConfiguration : public engine::Object {
  DESCRIBED(AbstractConfiguration, engine::Object)

 public:
  virtual bool HasRewardedOffline() const = 0;
  virtual bool HasRewardedLevelUp() const = 0;
  virtual bool HasRewardedGoldBoost5() const = 0;
  virtual bool HasRewardedGoldBoost15() const = 0;
  virtual bool HasRewardedCocktail() const = 0;
  virtual bool HasRewardedRocket() const = 0;
  virtual bool HasRewardedXp() const = 0;
  virtual double OfflineGoldMultiplier() const = 0;
  virtual double OfflineMaxDuration() const = 0;
  virtual double BonusCocktailMultiplier() const = 0;
  virtual double BonusXpMultiplier() const = 0;
  virtual double BonusRocketMultiplier() const = 0;
  virtual double BonusGoldBoostMultiplier() const = 0;
  virtual double BonusCocktailFrequencyMin() const = 0;
  virtual double BonusCocktailFrequencyMax() const = 0;
  virtual double BonusRocketFrequencyMin() const = 0;
  virtual double BonusRocketFrequencyMax() const = 0;
  virtual double BonusXpFrequencyMin() const = 0;
  virtual double BonusXpFrequencyMax() const = 0;
  virtual double FirstLevels() const = 0;
  virtual double FirstLevelsXpMultiplier() const = 0;
  virtual double GeneralLevelsXpMultiplier() const = 0;
  virtual double TubeUpgradeLevelGap() const = 0;
  virtual double UpgradePriceTicketMuliplier() const = 0;
  virtual double UpgradePriceSpeedMuliplier() const = 0;
  virtual double UpgradePriceTubeMuliplier() const = 0;
  virtual double TicketValueMuliplier() const = 0;
  virtual double AbTestUsers() const = 0;
  virtual std::string ID() const = 0;
};
