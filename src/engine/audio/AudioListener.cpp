#include "engine/audio/AudioListener.h"

#include "engine/audio/AudioWorld.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(AudioListener) { type.Field<&AudioListener::volume>("volume"); }

void AudioListener::OnEnable() { AudioWorld::Current().listener = this; }
void AudioListener::OnDisable() {
  AudioWorld& world = AudioWorld::Current();
  if (world.listener == this) world.listener = nullptr;
}

}  // namespace engine
