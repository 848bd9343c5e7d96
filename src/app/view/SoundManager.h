#pragma once
#include "engine/audio/AudioSource.h"
#include "ui/framework/popups/Popup.h"
#include "utility/runtime/FieldSelector.h"

/// The music, the sounds of the interface, and all clips that go by a name. It follows the player's switches
/// for music and effects.
class SoundManager : public engine::Component {
  DESCRIBED(SoundManager, engine::Component)

 public:
  using ClipRef = engine::Ref<engine::AudioClip>;

  ClipRef background;  // the music from the start on
  ClipRef button, collect_coin, collect_diamond, upgrade_button, powerup_success, popup;
  // What sounds in the world.
  ClipRef chopTree, truck, forklift;
  ClipRef peelingGen1, peelingGen2, cantingGen1, cantingGen2, sawingGen1, sawingGen2, sandingGen1,
      sandingGen2;
  ClipRef evolve, upgrade, sheet, processGold, storagePush, storagePop, footStep, train, hammer;
  ClipRef spin, spinFinish, orderAccepted, orderClaimed;
  ClipRef speech;  // of the tutorial
  engine::Ref<engine::AudioSource> music, sfx;

  static SoundManager* Instance();

  void PlayMusic(engine::AudioClip* clip);  // again and again
  void PlaySfx(engine::AudioClip* clip);    // once, over whatever else sounds
  void PlayButtonSound() { PlaySfx(button.Get()); }
  void PlayCoindSound() { PlaySfx(collect_coin.Get()); }
  void PlayGemSound() { PlaySfx(collect_diamond.Get()); }
  void PlayUpgradeButtonSound() { PlaySfx(upgrade_button.Get()); }
  void PlayPowerupSound() { PlaySfx(powerup_success.Get()); }
  void PlayPopupSound() { PlaySfx(popup.Get()); }
  void PlayEvolveSound() { PlaySfx(evolve.Get()); }
  void PlaySpinSound() { PlaySfx(spin.Get()); }
  void PlaySpinFinishSound() { PlaySfx(spinFinish.Get()); }

  /// As the player's switches say.
  void ToggleOnOff();
  void MuteAll();
  void ResumeAll() { ToggleOnOff(); }

  void OnWake() override;
  void OnStart() override;

 private:
  void OnSwitched(bool /*enabled*/) { ToggleOnOff(); }
  void OnPopup(Corvane::Popup& popup, Corvane::Popup::Moment moment);
  void SetMusicVolume(float volume);
  void SetSfxVolume(float volume);
};

/// A clip of the SoundManager, chosen by its name.
class AudioClipSelector final : public FieldSelector<SoundManager, engine::AudioClip*> {
  DESCRIBED(AudioClipSelector, AnyFieldSelector)

 public:
  /// Null while there is no SoundManager.
  engine::AudioClip* Value() const override;
};
