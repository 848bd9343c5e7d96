#pragma once
#include <cstdint>
#include <optional>

#include "engine/audio/AudioMix.h"
#include "engine/audio/ClipMaker.h"

namespace engine {

/// Lets the player hear the game. Without a sound device it stays silent.
class Speaker {
 public:
  Speaker();
  ~Speaker();
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;

  void Pause(bool paused);

 private:
  static void Fill(void* speaker, std::uint8_t* bytes, int size);

  AudioMix mix_;
  std::optional<ClipMaker> maker_;
  std::uint32_t device_ = 0;
};

}  // namespace engine
