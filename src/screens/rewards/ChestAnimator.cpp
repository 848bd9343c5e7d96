#include "screens/rewards/ChestAnimator.h"

#include <utility>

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

void ChestAnimator::Move(const char* state, const engine::Ref<engine::AudioClip>& sound,
                         std::function<void()> end) {
  Delay(*this, kStep, [this, state, sound] {
    animator->Play(state);
    if (SoundManager* sounds = SoundManager::Instance(); sounds && sound) sounds->PlaySfx(sound.Get());
  });
  Delay(*this, 2 * kStep, std::move(end));
}

void ChestAnimator::PlayAnimOnStart(std::function<void()> onCompleted) {
  lid->SetActive(true);
  lid2->SetActive(false);
  animator->Play("closed");
  Move("wood_box_open", openSound, [this, onCompleted = std::move(onCompleted)] {
    lid2->SetActive(true);
    onCompleted();
  });
}

void ChestAnimator::PlayAnimOnOpenCard(std::function<void()> onCompleted) {
  if (fx) fx->Stop();
  lid->SetActive(false);
  Move("wood_box_shake", shakeSound, [this, onCompleted = std::move(onCompleted)] {
    if (fx) fx->Play();
    onCompleted();
  });
}
