#include "app/view/AudioSourceManager.h"

#include "app/view/AudioSourcePlayer.h"
#include "app/world/Settings.h"
#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

DESCRIBE(AudioSourceManager) {}

namespace {
engine::Ref<AudioSourceManager>& CurrentSources() {
  return engine::Static<engine::Ref<AudioSourceManager>>();
}
}  // namespace

AudioSourceManager* AudioSourceManager::Instance() { return CurrentSources().Get(); }

void AudioSourceManager::OnWake() {
  if (Instance()) {
    engine::LogError("AudioSourceManager should be singleton", this);
  } else {
    CurrentSources() = this;
    Corvane::Popup::Happened().Set<&AudioSourceManager::OnPopup>(this);
  }
  Mediation::Instance().AdShown.Set<&AudioSourceManager::OnAdShown>(this);
  Mediation::Instance().AdDismissed.Set<&AudioSourceManager::OnAdDismissed>(this);
}

const std::vector<engine::Ref<AudioSourcePlayer>>& AudioSourceManager::Players() {
  std::erase_if(audioSourcePlayers_, [](const auto& player) { return !player; });
  return audioSourcePlayers_;
}

void AudioSourceManager::Register(AudioSourcePlayer* player) {
  audioSourcePlayers_.push_back(player);
  player->SetLogicVolume(logicVolume_);
  if (Mediation::Instance().IsAdShowing()) player->SetEffectOn(false);
}

void AudioSourceManager::SetLogicVolume(float volume) {
  logicVolume_ = volume;
  for (const auto& player : Players()) player->SetLogicVolume(volume);
}

void AudioSourceManager::OnPopup(Corvane::Popup& /*popup*/, Corvane::Popup::Moment moment) {
  if (moment == Corvane::Popup::Moment::BeginShow) ReduceVolumeByAQuarter();
  if (moment == Corvane::Popup::Moment::BeginDismiss) ResetVolumeToOne();
}

void AudioSourceManager::OnAdShown(Mediation::AdType /*type*/) {
  for (const auto& player : Players()) player->SetEffectOn(false);
}
void AudioSourceManager::OnAdDismissed(Mediation::AdType /*type*/) {
  for (const auto& player : Players()) player->SetEffectOn(Corvane::Settings::SfxEnabled());
}
