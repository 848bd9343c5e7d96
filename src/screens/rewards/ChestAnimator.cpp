#include "screens/rewards/ChestAnimator.h"

#include "app/view/SoundManager.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/reflect/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "utility/runtime/DelayedActions.h"

using Extensions::Delay;

DESCRIBE(ChestAnimator) {
  type.Field<&ChestAnimator::fx>("fx");
  type.Field<&ChestAnimator::lid>("lid");
  type.Field<&ChestAnimator::lid2>("lid2");
  type.Field<&ChestAnimator::animator>("animator");
  type.Field<&ChestAnimator::openSound>("openSound");
  type.Field<&ChestAnimator::shakeSound>("shakeSound");
}

namespace {
constexpr float kStep = 0.5f;  // seconds, as long as each of its movements
}

void ChestAnimator::OnWake() {
  if (!animator) animator = Owner().GetInChildren<engine::Animator>(true);
  lid2->SetActive(false);
  Owner().SetActive(false);
}

void ChestAnimator::Play(const char* state, const engine::Ref<engine::AudioClip>& sound) {
  animator->Play(state);
  if (SoundManager* sounds = SoundManager::Instance(); sounds && sound) sounds->PlaySfx(sound.Get());
}

void ChestAnimator::PlayAnimOnStart(std::function<void()> onCompleted) {
  lid->SetActive(true);
  lid2->SetActive(false);
  animator->Play("closed");
  Delay(*this, kStep, [this] { Play("wood_box_open", openSound); });
  Delay(*this, 2 * kStep, [this, onCompleted = std::move(onCompleted)] {
    lid2->SetActive(true);
    onCompleted();
  });
}

void ChestAnimator::PlayAnimOnOpenCard(std::function<void()> onCompleted) {
  if (fx) fx->Stop();
  lid->SetActive(false);
  Delay(*this, kStep, [this] { Play("wood_box_shake", shakeSound); });
  Delay(*this, 2 * kStep, [this, onCompleted = std::move(onCompleted)] {
    if (fx) fx->Play();
    onCompleted();
  });
}
