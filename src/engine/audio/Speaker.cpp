/*
 * Opens an SDL audio device and feeds it from a mix that AudioWorld is given as well. SDL calls
 * Fill on a thread of its own whenever it needs samples. If no device opens, the other methods do
 * nothing.
 */
#include "engine/audio/Speaker.h"

#include <SDL.h>

#include <string>

#include "engine/audio/AudioWorld.h"
#include "engine/object/Log.h"

namespace engine {

Speaker::Speaker() {
  SDL_AudioSpec wanted{};
  wanted.freq = kSampleRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.callback = &Speaker::Fill;
  wanted.userdata = this;
  // Without a place for the obtained format SDL converts to the wanted one, so Fill can count on
  // floats.
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (!device_) {
    LogInfo(std::string("There is no sound: ") + SDL_GetError());
    return;
  }
  maker_.emplace();
  AudioWorld::Current().SetMix(&mix_);
  // SDL opens a device paused.
  Pause(false);
}

Speaker::~Speaker() {
  if (!device_) return;
  AudioWorld::Current().SetMix(nullptr);
  // Ends the callbacks before mix_ is destroyed.
  SDL_CloseAudioDevice(device_);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Speaker::Pause(bool paused) {
  if (device_) SDL_PauseAudioDevice(device_, paused);
}

void Speaker::Fill(void* speaker, std::uint8_t* bytes, int size) {
  const auto count = static_cast<std::size_t>(size) / sizeof(float);
  static_cast<Speaker*>(speaker)->mix_.Fill({reinterpret_cast<float*>(bytes), count});
}

}  // namespace engine
