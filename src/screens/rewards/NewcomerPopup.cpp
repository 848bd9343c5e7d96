#include "screens/rewards/NewcomerPopup.h"

#include "app/view/SoundManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "screens/rewards/ChestRewardAnimator.h"
#include "screens/supervisors/SupervisorView.h"
#include "ui/framework/T.h"
#include "workshop/Blueprint.h"

DESCRIBE(NewcomerPopup) {
  using Self = NewcomerPopup;
  type.Field<&Self::card>("card");
  type.Field<&Self::entrance>("entrance");
  type.Field<&Self::sound>("sound");
  type.Property<&Self::IsManager>("IsManager");
  type.Property<&Self::IsHouse>("IsHouse");
  type.Property<&Self::Title>("Title");
  type.Property<&Self::Picture>("Picture");
  type.Property<&Self::HouseName>("HouseName");
  type.Property<&Self::Gold>("Gold");
  type.Property<&Self::Medals>("Medals");
}

std::string NewcomerPopup::Title() const {
  return manager_ ? T::Say("Manager/Welcome X", manager_->Nickname())
                  : T::Say("Workshop/A new house to build");
}
engine::Sprite* NewcomerPopup::Picture() const { return house_ ? house_->Icon() : nullptr; }
std::string NewcomerPopup::HouseName() const { return house_ ? house_->DisplayName() : ""; }
SecuredDouble NewcomerPopup::Gold() const {
  return house_ ? house_->GetActualRewardValue(RewardType::Cash) : 0;
}
double NewcomerPopup::Medals() const {
  return house_ ? house_->GetActualRewardValue(RewardType::Reputation) : 0;
}

void NewcomerPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  constexpr float kSeconds = 3;  // until the light around it stands still
  manager_ = data.To<Supervisor>();
  house_ = data.To<Blueprint>();
  if (manager_) card->Setup(manager_);
  TriggerChangeAll();
  entrance->Animate(kSeconds);
  if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySfx(sound.Get());
}

void NewcomerPopup::OnDismissed() { card->TearDown(); }
