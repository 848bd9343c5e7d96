#include "engine/audio/AudioMix.h"

#include <algorithm>

namespace engine {

void AudioMix::Tell(std::vector<Voice> voices) {
  if (voices.size() > kMostVoices) {
    const auto last = voices.begin() + kMostVoices;
    std::nth_element(voices.begin(), last, voices.end(),
                     [](const Voice& a, const Voice& b) { return a.left + a.right > b.left + b.right; });
    voices.erase(last, voices.end());
  }
  const auto isTold = [&voices](const Voice& old) {
    return std::any_of(voices.begin(), voices.end(), [&old](const Voice& v) { return v.id == old.id; });
  };
  std::erase_if(fading_, [&](Fading& f) { return --f.tells <= 0 || isTold(f.voice); });
  for (Voice& old : told_) {
    if (isTold(old) || fading_.size() >= kMostVoices) continue;
    old.left = old.right = 0;
    fading_.push_back({std::move(old), kFadingTells});
  }
  std::vector<Voice>& list = lists_[written_];
  list = voices;
  for (const Fading& f : fading_) list.push_back(f.voice);
  told_ = std::move(voices);
  written_ = between_.exchange(written_ | kNews, std::memory_order_acq_rel) & 3;
}

void AudioMix::Fill(std::span<float> samples) {
  if (between_.load(std::memory_order_relaxed) & kNews) {
    read_ = between_.exchange(read_, std::memory_order_acq_rel) & 3;
  }
  std::fill(samples.begin(), samples.end(), 0.0f);
  for (Head& head : heads_) head.isTold = false;
  for (const Voice& voice : lists_[read_]) {
    if (Head* head = HeadFor(voice)) Play(voice, *head, samples);
  }
  for (Head& head : heads_) {
    if (!head.isTold) head.id = 0;
  }
  for (float& x : samples) {  // what is too loud is bent, not cut
    x = std::clamp(x, -3.0f, 3.0f);
    x *= (27 + x * x) / (27 + 9 * x * x);
  }
}

AudioMix::Head* AudioMix::HeadFor(const Voice& voice) {
  Head* free = nullptr;
  for (Head& head : heads_) {
    if (head.id == voice.id) {
      head.isTold = true;
      return &head;
    }
    if (!head.id && !free) free = &head;
  }
  if (!free) return nullptr;
  *free = {voice.id, voice.position, 0, 0, true};
  if (voice.position == 0 && !voice.loops) {  // it begins softly by itself
    free->left = voice.left;
    free->right = voice.right;
  }
  return free;
}

void AudioMix::Play(const Voice& voice, Head& head, std::span<float> samples) {
  const std::vector<float>& sound = *voice.samples;
  const auto length = static_cast<double>(sound.size());
  const float frames = static_cast<float>(samples.size() / 2);
  const float left = (voice.left - head.left) / frames, right = (voice.right - head.right) / frames;
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    if (head.position >= length) {
      if (!voice.loops || sound.empty()) break;
      head.position -= length;
    }
    const auto at = static_cast<std::size_t>(head.position);
    const float between = static_cast<float>(head.position - static_cast<double>(at));
    const float next = at + 1 < sound.size() ? sound[at + 1] : voice.loops ? sound[0] : 0;
    const float sample = sound[at] + (next - sound[at]) * between;
    samples[i] += sample * (head.left += left);
    samples[i + 1] += sample * (head.right += right);
    head.position += voice.speed;
  }
  head.left = voice.left;
  head.right = voice.right;
}

}  // namespace engine
