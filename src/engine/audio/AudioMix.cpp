/*
 * Carries lists of voices from the game to the sound device and mixes them there into left and
 * right. Tell fills the list that it owns and swaps it for the one in between; Fill takes that one
 * if it is marked as news, else it plays its old list on. A head keeps the position and loudness
 * of each voice from one Fill to the next, found again by the voice's id. Only the index of a list
 * changes hands, so each list has one user at a time.
 */
#include "engine/audio/AudioMix.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr double kBlend = 0.05 * kSampleRate;

/// What a voice plays, or repeats. Before it jumps back, it goes over into what stands before the place that
/// it jumps to, so that nobody hears where it begins anew.
class Part {
 public:
  // Keeps a reference to the voice's samples, so the voice must outlive it. The blend can be no
  // longer than what stands before `begin`; a loop from 0 has none and joins its last sample to
  // its first instead.
  explicit Part(const Voice& voice) : sound_(*voice.samples) {
    end = static_cast<double>(sound_.size());
    if (!voice.loops) return;
    if (voice.loopEnd > 0) end = std::min(voice.loopEnd, end);
    begin = std::clamp(voice.loopStart, 0.0, end);
    blend_ = std::min(begin, kBlend);
    isWhole_ = begin == 0;
  }

  // With begin 100, end 500 and a blend of 100, position 450 gives half of sample 450 and half of
  // sample 50. Close to 500 it is nearly all sample 100, just where the jump lands.
  float At(double position) const {
    const double left = end - position;
    if (left >= blend_) return Between(position);
    const float t = static_cast<float>(left / blend_);
    return Between(position) * t + Between(begin - left) * (1 - t);
  }

  double begin = 0, end = 0;

 private:
  float Between(double position) const {
    const auto at = static_cast<std::size_t>(position);
    const float next = at + 1 < sound_.size() ? sound_[at + 1] : isWhole_ ? sound_[0] : 0;
    return sound_[at] + (next - sound_[at]) * static_cast<float>(position - static_cast<double>(at));
  }

  const std::vector<float>& sound_;
  double blend_ = 0;
  bool isWhole_ = false;
};

}  // namespace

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
  // A voice that is told again must leave this list at once, or it would stand twice in the new
  // one under the same id.
  std::erase_if(fading_, [&](Fading& f) { return --f.tells <= 0 || isTold(f.voice); });
  for (Voice& old : told_) {
    // A missing voice stays for some tells with loudness 0, so that its head glides to silence.
    // One tell would not do, as the device may skip a list.
    if (isTold(old) || fading_.size() >= kMostVoices) continue;
    old.left = old.right = 0;
    fading_.push_back({std::move(old), kFadingTells});
  }
  std::vector<Voice>& list = lists_[written_];
  list = voices;
  for (const Fading& f : fading_) list.push_back(f.voice);
  told_ = std::move(voices);
  // From `between_` 1 and `written_` 0, this stores 4 and gets back 1, so the next Tell writes
  // list 1. The release lets the device see the whole list.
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
  // A head whose voice is no longer in the list becomes free for the next Fill.
  for (Head& head : heads_) {
    if (!head.isTold) head.id = 0;
  }
  for (float& x : samples) {  // what is too loud is bent, not cut
    // The curve reaches exactly 1 at 3, hence the clamp: 3 * 36 / 108. An x of 1 becomes 28 / 36,
    // about 0.78.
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
  // With no head free, the voice stays silent for this call. A new head starts at loudness 0 and
  // glides up, so that a sound entered midway does not click.
  if (!free) return nullptr;
  *free = {voice.id, voice.position, 0, 0, true};
  if (voice.position == 0 && !voice.loops) {  // it begins softly by itself
    free->left = voice.left;
    free->right = voice.right;
  }
  return free;
}

void AudioMix::Play(const Voice& voice, Head& head, std::span<float> samples) {
  const Part part(voice);
  const float frames = static_cast<float>(samples.size() / 2);
  // The loudness moves in even steps over the whole buffer, from what the head had to what the
  // voice wants.
  const float left = (voice.left - head.left) / frames, right = (voice.right - head.right) / frames;
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    if (head.position >= part.end) {
      if (!voice.loops || part.end <= part.begin) break;
      // Keeps what ran past the end: in a loop from 100 to 500, position 510 becomes 110. The
      // check before it keeps an empty loop from dividing by 0.
      head.position = part.begin + std::fmod(head.position - part.begin, part.end - part.begin);
    }
    const float sample = part.At(head.position);
    samples[i] += sample * (head.left += left);
    samples[i + 1] += sample * (head.right += right);
    head.position += voice.speed;
  }
  head.left = voice.left;
  head.right = voice.right;
}

}  // namespace engine
