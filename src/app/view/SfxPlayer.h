#pragma once
#include "app/view/SoundManager.h"

/// Plays a clip of the SoundManager whenever it is told to.
class SfxPlayer : public engine::Component {
  DESCRIBED(SfxPlayer, engine::Component)

 public:
  AudioClipSelector audioClip;

  void Play();
};
