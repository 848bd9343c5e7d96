#include "app/view/SoundManager.h"

#include "app/world/Settings.h"
#include "engine/canvas/Button.h"
#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"

using Corvane::Settings::MusicEnabled, Corvane::Settings::SfxEnabled;

DESCRIBE(SoundManager) {
  using Name = FieldIdentifierAttribute;
  type.Field<&SoundManager::background>("background").With<Name>();
  type.Field<&SoundManager::button>("button").With<Name>();
  type.Field<&SoundManager::collect_coin>("collect_coin").With<Name>();
  type.Field<&SoundManager::collect_diamond>("collect_diamond").With<Name>();
  type.Field<&SoundManager::upgrade_button>("upgrade_button").With<Name>();
  type.Field<&SoundManager::powerup_success>("powerup_success").With<Name>();
  type.Field<&SoundManager::popup>("popup").With<Name>();
  type.Field<&SoundManager::chopTree>("chopTree").With<Name>();
  type.Field<&SoundManager::truck>("truck").With<Name>();
  type.Field<&SoundManager::forklift>("forklift").With<Name>();
  type.Field<&SoundManager::peelingGen1>("peelingGen1").With<Name>();
  type.Field<&SoundManager::peelingGen2>("peelingGen2").With<Name>();
  type.Field<&SoundManager::cantingGen1>("cantingGen1").With<Name>();
  type.Field<&SoundManager::cantingGen2>("cantingGen2").With<Name>();
  type.Field<&SoundManager::sawingGen1>("sawingGen1").With<Name>();
  type.Field<&SoundManager::sawingGen2>("sawingGen2").With<Name>();
  type.Field<&SoundManager::sandingGen1>("sandingGen1").With<Name>();
  type.Field<&SoundManager::sandingGen2>("sandingGen2").With<Name>();
  type.Field<&SoundManager::evolve>("evolve").With<Name>();
  type.Field<&SoundManager::upgrade>("upgrade").With<Name>();
  type.Field<&SoundManager::sheet>("sheet").With<Name>();
  type.Field<&SoundManager::processGold>("processGold").With<Name>();
  type.Field<&SoundManager::storagePush>("storagePush").With<Name>();
  type.Field<&SoundManager::storagePop>("storagePop").With<Name>();
  type.Field<&SoundManager::footStep>("footStep").With<Name>();
  type.Field<&SoundManager::train>("train").With<Name>();
  type.Field<&SoundManager::hammer>("hammer").With<Name>();
  type.Field<&SoundManager::spin>("spin").With<Name>();
  type.Field<&SoundManager::spinFinish>("spinFinish").With<Name>();
  type.Field<&SoundManager::orderAccepted>("orderAccepted").With<Name>();
  type.Field<&SoundManager::orderClaimed>("orderClaimed").With<Name>();
  type.Field<&SoundManager::speech>("speech").With<Name>();
  type.Field<&SoundManager::music>("music");
  type.Field<&SoundManager::sfx>("sfx");
  type.Method<&SoundManager::PlayMusic>("PlayMusic");
  type.Method<&SoundManager::PlaySfx>("PlaySfx");
  type.Method<&SoundManager::PlayButtonSound>("PlayButtonSound");
  type.Method<&SoundManager::PlayCoindSound>("PlayCoindSound");
  type.Method<&SoundManager::PlayGemSound>("PlayGemSound");
  type.Method<&SoundManager::PlayUpgradeButtonSound>("PlayUpgradeButtonSound");
  type.Method<&SoundManager::PlayPowerupSound>("PlayPowerupSound");
  type.Method<&SoundManager::PlayPopupSound>("PlayPopupSound");
  type.Method<&SoundManager::PlayEvolveSound>("PlayEvolveSound");
  type.Method<&SoundManager::PlaySpinSound>("PlaySpinSound");
  type.Method<&SoundManager::PlaySpinFinishSound>("PlaySpinFinishSound");
}

DESCRIBE(AudioClipSelector) {}

namespace {
engine::Ref<SoundManager>& CurrentManager() { return engine::Static<engine::Ref<SoundManager>>(); }
}  // namespace

SoundManager* SoundManager::Instance() { return CurrentManager().Get(); }

void SoundManager::OnWake() {
  if (Instance()) {
    engine::LogError("SoundManager should be singleton", this);
    return;
  }
  CurrentManager() = this;
  MusicEnabled().Changed.Set<&SoundManager::OnSwitched>(this);
  SfxEnabled().Changed.Set<&SoundManager::OnSwitched>(this);
  Corvane::Settings::MusicVolume().Changed.Set<&SoundManager::SetMusicVolume>(this);
  Corvane::Settings::SfxVolume().Changed.Set<&SoundManager::SetSfxVolume>(this);
  engine::Button::Clicked().Set<&SoundManager::PlayButtonSound>(this);
  Corvane::Popup::Happened().Set<&SoundManager::OnPopup>(this);
  engine::Scenes::Current().KeepAcrossLoads(&Owner());
}

void SoundManager::OnStart() {
  ToggleOnOff();
  if (background) PlayMusic(background.Get());
}

void SoundManager::PlayMusic(engine::AudioClip* clip) {
  if (!clip) return engine::LogError("No audio clip!!!", this);
  if (!music) return;
  music->clip = clip;
  music->loops = true;
  music->Play();
}

void SoundManager::PlaySfx(engine::AudioClip* clip) {
  if (!clip) return engine::LogError("No audio clip!!!", this);
  if (sfx) sfx->PlayOneShot(clip);
}

void SoundManager::OnPopup(Corvane::Popup& /*popup*/, Corvane::Popup::Moment moment) {
  if (moment == Corvane::Popup::Moment::BeginShow) PlayPopupSound();
}

void SoundManager::ToggleOnOff() {
  if (music) music->isMuted = !MusicEnabled();
  if (sfx) sfx->isMuted = !SfxEnabled();
}

void SoundManager::MuteAll() {
  if (music) music->isMuted = true;
  if (sfx) sfx->isMuted = true;
}

void SoundManager::SetMusicVolume(float volume) {
  if (music) music->volume = volume;
}
void SoundManager::SetSfxVolume(float volume) {
  if (sfx) sfx->volume = volume;
}

engine::AudioClip* AudioClipSelector::Value() const {
  const engine::Accessor field = Field();
  return field ? field.Get(SoundManager::Instance()).To<engine::AudioClip>() : nullptr;
}
