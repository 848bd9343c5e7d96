#pragma once
#include <array>
#include <atomic>
#include <span>
#include <vector>

#include "engine/audio/AudioClip.h"

namespace engine {

/// A sound on its way to the ears.
struct Voice {
  std::uint32_t id = 0;
  AudioClip::Samples samples;
  double position = 0;  // where it begins, in samples
  float speed = 1;
  float left = 1, right = 1;  // how loud
  bool loops = false;
  double loopStart = 0, loopEnd = 0;  // the samples that it repeats then; to the end when the last one is 0
};

/// Mixes voices on the thread of the sound device. The game tells what is to be heard, whenever it likes;
/// neither side ever waits for the other, and only the game's side takes or frees memory.
class AudioMix {
 public:
  static constexpr std::size_t kMostVoices = 64;

  /// From the game: all voices there are now. Known ones go on from where they are; those that are missing
  /// fade away. Of too many, the loudest are heard.
  void Tell(std::vector<Voice> voices);

  /// From the device: the next samples, left and right in turns.
  void Fill(std::span<float> samples);

 private:
  static constexpr int kFadingTells = 12;
  struct Fading {
    Voice voice;
    int tells = 0;
  };
  struct Head {
    std::uint32_t id = 0;  // 0: free
    double position = 0;
    float left = 0, right = 0;
    bool isTold = false;
  };

  void Play(const Voice& voice, Head& head, std::span<float> samples);
  Head* HeadFor(const Voice& voice);

  // One list is written, one is read, and the third lies between them.
  std::array<std::vector<Voice>, 3> lists_;
  static constexpr std::uint8_t kNews = 4;
  std::atomic<std::uint8_t> between_{1};

  std::uint8_t written_ = 0;
  std::vector<Voice> told_;
  std::vector<Fading> fading_;

  std::uint8_t read_ = 2;
  std::array<Head, kMostVoices * 3> heads_;
};

}  // namespace engine
