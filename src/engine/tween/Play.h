#pragma once
#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/tween/Tween.h"

// How tweens play. Only the files of this folder include it.

namespace engine::detail {

/// One playing tween. Positions are seconds since its delay began.
class Play : public Object {
 public:
  bool relative = false, kept = false, paused = false, realTime = false;
  bool inSequence = false;  // which drives it then
  TweenPhase phase = TweenPhase::Frame;
  LoopType loopType = LoopType::Restart;
  int loops = 1;
  float delay = 0, timeScale = 1;
  Ease ease = Ease::OutQuad;
  std::function<float(float)> curve;
  TweenId id;
  std::function<void()> onStart, onStep, onComplete, onStopped;
  std::uint32_t frame;  // in which it was made: it moves from the next one on

  Play();

  float Duration() const { return duration_; }
  double Length() const { return loops < 0 ? INFINITY : delay + double{duration_} * std::max(loops, 1); }
  double Position() const { return position_; }
  bool IsComplete() const { return complete_; }

  /// Brings it to a moment of its life, forwards or backwards, with all that happens on the way.
  void Seek(double position);
  void Advance(double seconds);
  void Complete();
  void Restart();
  virtual void Stop();
  /// How often its sequence has played before, when each time goes on from the last.
  virtual void SetCycle(int cycle) { cycle_ = cycle; }
  /// Back to its beginning, without a call to anybody. It keeps the values that it read there.
  void Rewind();
  void OnActiveChanged(bool active);

 protected:
  /// The values at the start are read now.
  virtual void Capture() {}
  virtual void ShowStart() = 0;
  /// `from` and `to` are parts of the loop's time; `loop` counts the loops that are done.
  virtual void Show(float from, float to, int loop) = 0;
  float Eased(float t) const { return curve ? curve(t) : EaseAt(ease, t); }

  bool Call(const std::function<void()>& function);  // false when it is dead afterwards

  float duration_ = 0;
  int cycle_ = 0;

 private:
  bool PlayLoops(double from, double to);

  double position_ = 0;
  bool captured_ = false, begun_ = false, complete_ = false;
};

/// All that play, in the order in which they were made.
class Player : public Object {
 public:
  Player();
  ~Player() override;
  static Player& Current();
  void Add(Play* play) { plays_.push_back(play); }
  void Reserve(std::size_t count) { plays_.reserve(count); }
  /// One that was kept after its end plays again.
  void Wake(Play* play);
  std::vector<Play*> All() const;
  std::vector<Play*> With(const TweenId& id) const;
  float ScaleFor(const TweenId& id) const;
  void RememberScale(const TweenId& id, float scale);

 private:
  void RunFrame();
  void RunLate();
  void RunPhysics();
  void Run(TweenPhase phase, float delta, float realDelta);
  void LetRest(const Ref<Play>& play);

  std::vector<Ref<Play>> plays_;    // each belongs to this player, or to its sequence
  std::vector<Ref<Play>> resting_;  // those that were kept after their end, so that they cost no time
  std::size_t restingLimit_ = 64;   // with so many it looks for dead ones
  std::vector<std::pair<TweenId, float>> scales_;
};

class SequencePlay final : public Play {
 public:
  SequencePlay() { ease = Ease::Linear; }
  ~SequencePlay() override;
  void Put(double at, Play* play);
  void PutCall(double at, std::function<void()> call);
  void Extend(float seconds) { duration_ += seconds; }
  double LastAt() const { return lastAt_; }
  void Stop() override;
  void SetCycle(int cycle) override;

 protected:
  void ShowStart() override;
  void Show(float from, float to, int loop) override;

 private:
  struct Item {
    double at;
    Ref<Play> play;  // or
    std::function<void()> call;
  };
  void Put(Item item);
  void SetItemCycles(int cycle);
  void BeginLoop(int loop);
  void Forwards(double from, double to);
  void Backwards(double from, double to);

  std::vector<Item> items_;  // by time, then as they were put in
  double lastAt_ = 0;
  int loop_ = 0;
  bool opened_ = false;  // the calls at its very beginning were made
};

}  // namespace engine::detail
