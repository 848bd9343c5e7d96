#include "screens/rewards/RewardIndicator.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/values/MonoSlider.h"

using Corvane::Idle::Universe;

DESCRIBE(RewardIndicator) {
  type.Field<&RewardIndicator::rewardSelector>("rewardSelector");
  type.Field<&RewardIndicator::onPressed>("onPressed");
  type.Property<&RewardIndicator::Reward>("Reward");
  type.Property<&RewardIndicator::IsActivated>("IsActivated");
  type.Property<&RewardIndicator::IsOffered>("IsOffered");
  type.Property<&RewardIndicator::SliderValue>("SliderValue");
  type.Property<&RewardIndicator::HasCountdown>("HasCountdown");
  type.Property<&RewardIndicator::CountdownFactor>("CountdownFactor");
  type.Method<&RewardIndicator::OnPressed>("OnPressed");
  type.Method<&RewardIndicator::ImmediatePosition>("ImmediatePosition");
}

float RewardIndicator::CountdownFactor() const {
  return reward_ ? std::clamp(reward_->OfferCountdownFactor(), 0.0f, 1.0f) : 0;
}

void RewardIndicator::OnPressed() {
  if (IsOffered()) onPressed();
}

void RewardIndicator::ImmediatePosition() {
  using ElbrinExtra::DataArchitecture::MonoChaseSlider;
  if (auto* slider = Owner().GetInChildren<MonoChaseSlider>(true)) slider->SetSlider(slider->TargetSlider());
}

void RewardIndicator::Listen(bool listen) {
  if (reward_) reward_->IsAvailable.OnValueChanged.Remove<&RewardIndicator::OnAvailability>(this);
  reward_ = listen ? rewardSelector.Value() : nullptr;
  if (reward_) reward_->IsAvailable.OnValueChanged.Add<&RewardIndicator::OnAvailability>(this);
}
void RewardIndicator::Resolve() {
  Listen(true);
  OnAvailability();
}
void RewardIndicator::OnAvailability() {
  TriggerChanged(-1);
  OnOfferChanged();
}

void RewardIndicator::OnEnable() {
  Universe::WhenThere(*this, [this] {
    Resolve();
    Universe::Instance()->OnWorldSwitched.Set<&RewardIndicator::Resolve>(this);
  });
}
void RewardIndicator::OnDisable() {
  Listen(false);
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Remove<&RewardIndicator::Resolve>(this);
}
