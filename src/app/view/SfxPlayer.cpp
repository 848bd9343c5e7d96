#include "app/view/SfxPlayer.h"

#include "engine/reflect/Describe.h"

DESCRIBE(SfxPlayer) {
  type.Field<&SfxPlayer::audioClip>("audioClip");
  type.Method<&SfxPlayer::Play>("Play");
}

void SfxPlayer::Play() {
  if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySfx(audioClip.Value());
}
