#include "screens/hud/PowerUpUtilsMono.h"

#include "app/world/PowerUp.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "progression/RewardManager.h"
#include "screens/hud/PowerUpSpeedOfferer.h"
#include "screens/hud/RightUITrigger.h"
#include "utility/runtime/Logger.h"

DESCRIBE(PowerUpUtilsMono) {
  type.Method<&PowerUpUtilsMono::DisableSidePowerUpsOnFirstShow>("DisableSidePowerUpsOnFirstShow");
}

void PowerUpUtilsMono::DisableSidePowerUpsOnFirstShow() {
  if (disabledSidePowerUps_ || !World()) return;
  Logger::Detail<PowerUpUtilsMono>("DisableSidePowerUpsOnFirstShow");
  disabledSidePowerUps_ = true;
  if (const RewardManager* rewards = World()->RewardManager()) {
    for (IntervalReward* reward : rewards->Rewards()) {
      if (reward->IsAvailable) reward->Hide();
    }
  }
  for (ISideOffer* offer : Owner().GetAllInChildren<ISideOffer>(true)) offer->ImmediatePosition();
  auto* speed = Owner().GetInChildren<PowerUpSpeedOfferer>(true);
  if (!speed || !speed->PowerUp() || speed->PowerUp()->Activated()) return;
  speed->EnterHidingTime();
  speed->trigger->HideImmediate();
}
