#include "screens/rewards/ChestOpener.h"

#include <algorithm>

#include "app/view/SoundManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/reflect/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "engine/text/Format.h"
#include "progression/Chest.h"
#include "progression/ChestRewards.h"
#include "screens/common/CommonUI.h"
#include "screens/rewards/ChestAnimator.h"
#include "screens/rewards/ChestRewardAnimator.h"
#include "screens/supervisors/SupervisorView.h"
#include "ui/framework/T.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(ChestOpener) {
  type.Field<&ChestOpener::chestRewardAnimators>("chestRewardAnimators");
  type.Field<&ChestOpener::supervisorView>("supervisorView");
  type.Field<&ChestOpener::clicker>("clicker");
  type.Field<&ChestOpener::starFx>("starFx");
  type.Field<&ChestOpener::rewardSound>("rewardSound");
  type.Field<&ChestOpener::rewardShowingDuration>("rewardShowingDuration");
  type.Property<&ChestOpener::Chest>("Chest");
  type.Property<&ChestOpener::IsOpening>("IsOpening");
  type.Property<&ChestOpener::Title>("Title");
  type.Property<&ChestOpener::Value>("Value");
  type.Property<&ChestOpener::PlaceText>("PlaceText");
  type.Property<&ChestOpener::LeftText>("LeftText");
  type.Method<&ChestOpener::OpenNextReward>("OpenNextReward");
}

const std::vector<std::string>& ChestOpener::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "next_reward"};
  return filters;
}

void ChestOpener::OnWake() {
  SingletonMono::OnWake();
  ChestOpening::Instance().SetScreen(this);
  supervisorView->ManualUnlocked = true;
  clicker->SetActive(false);
  TriggerChanged("default");
}

// ---- what it shows

std::string ChestOpener::Title() const { return Chest() ? Chest()->DisplayName() : ""; }
SecuredDouble ChestOpener::Value() const { return reward_ ? reward_->Value() : SecuredDouble(0); }

std::int32_t ChestOpener::ChestBox() const {
  using enum ::Chest::Types;
  if (!Chest()) return 0;
  switch (Chest()->Type()) {
    case Golden:
    case FakeGolden:
    case MissionGolden:
      return 1;
    case Biz:
      return 2;
    case Ws:
      return 3;
    default:
      return 0;
  }
}

std::string ChestOpener::PlaceText() const {
  return index_ < 1 ? "" : engine::Format("{0} / {1}", index_, rewards_.size());
}

std::string ChestOpener::LeftText() const {
  const int left = ChestOpening::Instance().CountLeft();
  return left < 1 ? "" : T::Say("Shop/X more are waiting", left);
}

std::vector<ChestAnimator*> ChestOpener::ChestAnimators() const {
  return Owner().GetAllInChildren<::ChestAnimator>(true);
}
ChestAnimator* ChestOpener::ChestAnimator() const {
  const auto all = ChestAnimators();
  const auto box = static_cast<std::size_t>(ChestBox());
  return box < all.size() ? all[box] : nullptr;
}

std::size_t ChestOpener::KindOfReward() const {
  if (dynamic_cast<const CardChestReward*>(reward_.get())) return 1;
  return dynamic_cast<const BizPointChestReward*>(reward_.get()) ? 2 : 0;
}

// ---- from the lid to the last reward

void ChestOpener::InNextFrame(void (ChestOpener::*step)()) {
  next_.Stop();
  next_ = Extensions::WaitForNextFrame(*this, [this, step] { (this->*step)(); });
}

void ChestOpener::ShowChest(::Chest& chest, const ChestRewardList& rewards) {
  ClearCard();
  chest_ = &chest;
  rewards_ = rewards;
  index_ = 0;
  cardOffsets_.clear();
  for (const auto& reward : rewards_) {
    const auto* card = dynamic_cast<const CardChestReward*>(reward.get());
    if (card) cardOffsets_[card->Supervisor()] += card->CardsAdded();
  }
  for (const auto& one : chestRewardAnimators) one->Owner().SetActive(false);  // the lid comes first
  TriggerChanged(-1);
  InNextFrame(&ChestOpener::Begin);
}

void ChestOpener::Begin() {
  const auto* mine = ChestAnimator();
  for (auto* one : ChestAnimators()) one->Owner().SetActive(one == mine);
  OpenAllRewards(true);
}

void ChestOpener::OpenAllRewards(bool isFirst) {
  clicker->SetActive(false);
  if (!IsOpening()) return;
  if (index_ >= static_cast<std::int32_t>(rewards_.size())) return ChestOpening::Instance().ShowNext();
  reward_ = rewards_[static_cast<std::size_t>(index_++)];
  for (std::size_t i = 0; i < chestRewardAnimators.size(); ++i) {
    chestRewardAnimators[i]->Owner().SetActive(i == KindOfReward());
    chestRewardAnimators[i]->ResetUI();
  }
  InNextFrame(isFirst ? &ChestOpener::OpenLid : &ChestOpener::ShakeChest);
}

void ChestOpener::OpenLid() {
  ChestAnimator()->PlayAnimOnStart([this] { ShakeChest(); });
}
void ChestOpener::ShakeChest() {
  ChestAnimator()->PlayAnimOnOpenCard([this] { Animate(); });
}

/// A card first shows how many there were before, then grows by those that have come.
void ChestOpener::Animate() {
  if (const auto* card = dynamic_cast<const CardChestReward*>(reward_.get())) {
    SecuredDouble& unseen = cardOffsets_[card->Supervisor()];
    supervisorView->CardCountOffset = -unseen;
    unseen -= card->CardsAdded();
    supervisorView->Setup(card->Supervisor());
  } else {
    ClearCard();
  }
  TriggerChanged("next_reward");
  chestRewardAnimators[KindOfReward()]->Animate(3 * rewardShowingDuration);
  next_ = Extensions::Delay(*this, 0.5f * rewardShowingDuration, [this] { Reveal(); });
}

void ChestOpener::Reveal() {
  if (const auto* card = dynamic_cast<const CardChestReward*>(reward_.get())) {
    supervisorView->CardCountOffset += card->CardsAdded();
    supervisorView->RefreshUI();
    constexpr int kMostGems = 40;
    constexpr float kBurst = 200;
    const int gems = std::min(kMostGems, engine::ToInt(card->GemConverted));
    if (CommonUI* ui = CommonUI::Current(); ui && gems > 0) {
      ui->SpawnFlyingGem(card->GemConverted, gems, supervisorView->Owner().Position(), kBurst, false, true);
    }
  }
  if (starFx) starFx->Play();
  if (SoundManager* sounds = SoundManager::Instance(); sounds && rewardSound) {
    sounds->PlaySfx(rewardSound.Get());
  }
  clicker->SetActive(true);
}

void ChestOpener::ClearCard() {
  if (!supervisorView->Supervisor()) return;
  supervisorView->TearDown();
  supervisorView->Setup({});
}

// ---- its end

void ChestOpener::Close() { ChestOpening::Instance().Close(); }

void ChestOpener::HideChest() {
  next_.Stop();
  chest_ = nullptr;
  reward_.reset();
  clicker->SetActive(false);
  ClearCard();
  TriggerChanged("default");
}
