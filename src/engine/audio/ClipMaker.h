#pragma once
#include <atomic>
#include <thread>
#include <vector>

#include "engine/audio/AudioClip.h"

namespace engine {

/// Works out all clips of the content on a thread of its own, the shortest first, so that a press sounds at
/// once while minutes of music are still in the making. What is played too early begins when it is ready.
class ClipMaker : public Object {
 public:
  ClipMaker();
  ~ClipMaker() override;

 private:
  struct Job {
    Ref<AudioClip> clip;
    SoundRecipe recipe;
    AudioClip::Samples samples;
  };
  void Work(const std::stop_token& stop);
  void Deliver();

  std::vector<Job> jobs_;
  std::atomic<std::size_t> done_ = 0;  // from the first one on
  std::size_t delivered_ = 0;
  std::jthread thread_;
};

}  // namespace engine
