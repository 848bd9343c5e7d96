#include "factory/machines/PileSound.h"

#include <cmath>
#include <utility>

#include "app/view/AudioSourcePlayer.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/logistics/CommonStorage.h"

DESCRIBE(PileSound) { type.Field<&PileSound::pause>("pause"); }

void PileSound::OnWake() {
  pile_ = Owner().GetInParents<CommonStorage>();
  wait_ = pause;  // what lay there before makes no noise
}

void PileSound::OnFrame() {
  wait_ -= engine::Time().delta;
  const IStorageData* goods = pile_->Data();
  const float before = std::exchange(count_, goods ? goods->Count() : 0);
  if (count_ <= before || wait_ > 0) return;
  chance_ = std::fmod(chance_ + 0.618f, 1.0f);
  wait_ = pause * (1 + chance_);
  auto* player = Owner().Get<AudioSourcePlayer>();
  player->AudioSource()->pitch = 0.9f + 0.2f * chance_;
  player->Play();
}
