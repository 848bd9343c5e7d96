/*
 * Keeps a listener in the world's list while it is enabled; the one that came last is heard
 * through.
 */
#include "engine/audio/AudioListener.h"

#include "engine/audio/AudioWorld.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(AudioListener) { type.Field<&AudioListener::volume>("volume"); }

void AudioListener::OnEnable() { AudioWorld::Current().listeners_.push_back(this); }
void AudioListener::OnDisable() { std::erase(AudioWorld::Current().listeners_, this); }

}  // namespace engine
