/*
 * Plays the recipes of all clips that have no samples yet on a thread of its own, and puts the
 * results into the clips when the runtime calls Picture. `done_` marks how many jobs, from the
 * front, have passed from the worker to the game. The jobs are collected and sorted before the
 * thread starts, and must not be moved after that.
 */
#include "engine/audio/ClipMaker.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/scene/Runtime.h"

namespace engine {

ClipMaker::ClipMaker() {
  for (Asset* asset : Content::Current().Assets()) {
    auto* clip = dynamic_cast<AudioClip*>(asset);
    if (!clip || clip->samples_) continue;
    clip->isBeingMade_ = true;
    // The worker gets a copy of the recipe, so it never touches the clip itself.
    jobs_.push_back({clip, *clip, nullptr});
  }
  std::stable_sort(jobs_.begin(), jobs_.end(),
                   [](const Job& a, const Job& b) { return a.clip->Length() < b.clip->Length(); });
  Runtime::Current().Picture.Add<&ClipMaker::Deliver>(this);
  thread_ = std::jthread([this](const std::stop_token& stop) { Work(stop); });
}

ClipMaker::~ClipMaker() {
  thread_.request_stop();
  thread_.join();
  // Only after the join. Clips not delivered count as ready again, and are worked out when
  // somebody listens.
  for (const Job& job : jobs_) {
    if (job.clip) job.clip->isBeingMade_ = false;
  }
}

void ClipMaker::Work(const std::stop_token& stop) {
  for (Job& job : jobs_) {
    auto samples = std::make_shared<const std::vector<float>>(job.recipe.Play(stop));
    if (stop.stop_requested()) return;
    job.samples = std::move(samples);
    // Counted after the samples are stored; the release here and the acquire in Deliver make them
    // visible there.
    done_.fetch_add(1, std::memory_order_release);
  }
}

void ClipMaker::Deliver() {
  for (const std::size_t done = done_.load(std::memory_order_acquire); delivered_ < done; ++delivered_) {
    Job& job = jobs_[delivered_];
    if (!job.clip) continue;
    job.clip->samples_ = std::move(job.samples);
    job.clip->isBeingMade_ = false;
  }
}

}  // namespace engine
