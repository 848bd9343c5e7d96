/*
 * Moves tweens through time and carries out what happens on the way. The player's phase handlers
 * call Advance, which turns elapsed time into a position, and Seek takes the tween there: it
 * captures the start values, calls back, and has PlayLoops cut the stretch into one Show for each
 * loop it touches. A sequence is itself such a tween whose Show seeks its parts, so the player
 * leaves those parts alone. Callbacks may stop a tween at any moment, which is why IsAlive is
 * asked before going on.
 */
#include "engine/tween/Play.h"

#include "engine/scene/Runtime.h"

namespace engine::detail {

// ---- Play

Play::Play() : frame(Time().frame) { Player::Current().Add(this); }

bool Play::Call(const std::function<void()>& function) {
  if (function) {
    const auto copy = function;  // it may be replaced while it runs
    copy();
  }
  return IsAlive();
}

void Play::Seek(double position) {
  position = std::clamp(position, 0.0, Length());
  // Within the delay nothing is read or shown, so the start values are those at the end of the
  // delay.
  if (position < delay && !begun_) {
    position_ = position;
    return;
  }
  if (!begun_) {
    begun_ = true;
    // Rewind clears begun_ but not captured_: a restarted tween calls onStart again, yet plays
    // from the values it first read.
    if (!captured_) Capture();
    captured_ = true;
    if (!Call(onStart)) return;
  }
  const double from = std::max(0.0, position_ - delay), to = std::max(0.0, position - delay);
  position_ = position;
  if (!PlayLoops(from, to) || !Call(onStep)) return;
  const bool atEnd = position >= Length();
  if (atEnd && !complete_) {
    // Set before the call, so that a Restart inside onComplete can clear it again; the tween then
    // plays on instead of being stopped.
    complete_ = true;
    if (Call(onComplete) && complete_ && !kept && !inSequence) Stop();
  } else {
    complete_ = atEnd;
  }
}

/// False when somebody has stopped it on the way.
bool Play::PlayLoops(double from, double to) {
  // With a duration of 2 and 3 loops, going from 1 to 5 shows 0.5 to 1 of loop 0, all of loop 1,
  // and 0 to 0.5 of loop 2.
  const int last = loops < 0 ? std::numeric_limits<int>::max() : std::max(loops, 1) - 1;
  // Without a duration there is nothing to divide by: the last loop is shown whole, at once.
  if (!(duration_ > 0)) {
    Show(0, 1, loops < 0 ? 0 : last);
    return IsAlive();
  }
  const auto loopAt = [&](double at) {
    // The cap makes the very end count as part 1 of the last loop, not as part 0 of one more.
    return static_cast<int>(std::min<double>(std::floor(at / duration_), last));
  };
  const auto partOf = [&](double at, int loop) { return static_cast<float>(at / duration_ - loop); };
  int loop = loopAt(from);
  const int end = loopAt(to);
  float part = partOf(from, loop);
  for (; loop < end; ++loop, part = 0) {
    Show(part, 1, loop);
    if (!IsAlive()) return false;
  }
  for (; loop > end; --loop, part = 1) {
    Show(part, 0, loop);
    if (!IsAlive()) return false;
  }
  const float reached = partOf(to, loop);
  Show(part, reached, loop);
  return IsAlive();
}

void Play::Advance(double seconds) {
  seconds *= timeScale;
  double position = position_ + seconds;
  // What is left is dropped when it is under a hundredth of this step: below 0.0002 s for a step
  // of 0.02 s.
  if (Length() - position < seconds * 0.01)
    position = Length();  // as with waits: no frame more for a rounding
  Seek(position);
}

void Play::Complete() {
  if (loops >= 0) return Seek(Length());
  // Endless loops have no end to seek, so it goes to the next loop boundary: with delay 1,
  // duration 2 and position 4 that is 5. onComplete is not called, onStopped is.
  Seek(delay + (std::floor(std::max(0.0, position_ - delay) / duration_) + 1) * duration_);
  if (IsAlive()) Stop();
}

void Play::Rewind() {
  // Before the capture there is no start value to show.
  if (captured_) ShowStart();
  position_ = 0;
  begun_ = complete_ = false;
}

void Play::Restart() {
  // Has to come before Rewind, which clears complete_.
  if (complete_) Player::Current().Wake(this);
  Rewind();
  paused = false;
  frame = Time().frame;
}

void Play::Stop() {
  if (!IsAlive()) return;
  // Buried first, so that a Stop from within onStopped returns at the check above.
  Bury(this);
  Guard("the end of a tween", this, [this] { Call(onStopped); });
}

void Play::OnActiveChanged(bool active) {
  if (!active) Stop();
}

// ---- Player

Player& Player::Current() {
  // An object of its own inside a static, since phases of the frame call it.
  return Static<Player>();
}

Player::Player() {
  Runtime& runtime = Runtime::Current();
  runtime.Tweens.Add<&Player::RunFrame>(this);
  runtime.LateTweens.Add<&Player::RunLate>(this);
  runtime.Physics.Add<&Player::RunPhysics>(this);
}

Player::~Player() {
  for (const auto* plays : {&plays_, &resting_}) {
    for (const Ref<Play>& play : *plays) {
      if (play) Bury(play.Get());
    }
  }
}

void Player::LetRest(const Ref<Play>& play) {
  // Dead entries are swept only when the list is full, and the limit then follows what remains: 50
  // survivors of 64 make it 100. This keeps the average cost of an entry small.
  if (resting_.size() >= restingLimit_) {
    std::erase(resting_, nullptr);
    restingLimit_ = std::max<std::size_t>(64, resting_.size() * 2);
  }
  resting_.push_back(play);
}

void Player::Wake(Play* play) {
  // Added only if it was resting. One restarted from its own onComplete is still in plays_ and
  // would otherwise run twice a frame.
  if (std::erase(resting_, Ref(play))) plays_.push_back(play);
}

void Player::RunFrame() { Run(TweenPhase::Frame, Time().delta, Time().realDelta); }
void Player::RunLate() { Run(TweenPhase::Late, Time().delta, Time().realDelta); }
void Player::RunPhysics() { Run(TweenPhase::Physics, Time().physicsStep, Time().RealPhysicsStep()); }

void Player::Run(TweenPhase phase, float delta, float realDelta) {
  // Callbacks may add tweens while this runs. The count is taken beforehand and slots are reached
  // by index, since a growing vector moves its elements; for the same reason slots are emptied
  // here and erased only after the loop.
  const std::size_t count = plays_.size();
  bool gone = false;
  for (std::size_t i = 0; i < count; ++i) {
    Play* play = plays_[i].Get();
    if (!play || play->inSequence) {
      gone = true;
      continue;
    }
    if (play->IsComplete()) {
      LetRest(play);
      plays_[i] = nullptr;
      gone = true;
      continue;
    }
    if (play->phase != phase || play->paused || play->frame == Time().frame) continue;
    try {
      play->Advance(play->realTime ? realDelta : delta);
    } catch (...) {
      ReportFailure("a tween", play);
      // A tween that throws is stopped, and the others still get their turn.
      play->Stop();
    }
  }
  if (gone) std::erase_if(plays_, [](const Ref<Play>& play) { return !play || play->inSequence; });
}

std::vector<Play*> Player::All() const {
  std::vector<Play*> found;
  // Parts of sequences are left out, as they are reached through their sequence.
  for (const auto* plays : {&resting_, &plays_}) {
    for (const Ref<Play>& ref : *plays) {
      if (Play* play = ref.Get(); play && !play->inSequence) found.push_back(play);
    }
  }
  return found;
}

std::vector<Play*> Player::With(const TweenId& id) const {
  std::vector<Play*> found = All();
  std::erase_if(found, [&id](const Play* play) { return play->id != id; });
  return found;
}

float Player::ScaleFor(const TweenId& id) const {
  for (const auto& [known, scale] : scales_) {
    if (known == id) return scale;
  }
  return 1;
}

void Player::RememberScale(const TweenId& id, float scale) {
  // Entries whose `life` is over are swept along with the old one. A scale of 1 is what ScaleFor
  // returns anyway, so it is not stored.
  std::erase_if(scales_, [&](const auto& entry) { return entry.first == id || !entry.first.life.IsAlive(); });
  if (scale != 1) scales_.emplace_back(id, scale);
}

// ---- SequencePlay

SequencePlay::~SequencePlay() {
  for (const Item& item : items_) {
    if (item.play) Bury(item.play.Get());
  }
}

void SequencePlay::Put(Item item) {
  // upper_bound puts a new item behind those of the same time, which keeps the order of insertion.
  const auto after = std::upper_bound(items_.begin(), items_.end(), item.at,
                                      [](double at, const Item& other) { return at < other.at; });
  items_.insert(after, std::move(item));
}

void SequencePlay::Put(double at, Play* play) {
  play->inSequence = true;
  lastAt_ = at;
  // The length is read once, here: a delay or loops set on the part later do not lengthen the
  // sequence.
  const double end = at + play->Length();
  duration_ = std::max(duration_, static_cast<float>(end));
  if (duration_ < end) duration_ = std::nextafter(duration_, INFINITY);  // or it would never complete
  Put({at, play, nullptr});
}

void SequencePlay::PutCall(double at, std::function<void()> call) {
  lastAt_ = at;
  duration_ = std::max(duration_, static_cast<float>(at));
  Put({at, nullptr, std::move(call)});
}

void SequencePlay::Stop() {
  if (!IsAlive()) return;
  Play::Stop();
  // By index, since the onStopped of a part may still change items_.
  for (std::size_t i = 0; i < items_.size(); ++i) {
    if (Play* play = items_[i].play.Get()) play->Stop();
  }
}

void SequencePlay::SetCycle(int cycle) {
  Play::SetCycle(cycle);
  // Each earlier run of this sequence took its parts through all its loops: with 3 loops, cycle 2
  // means 6 rounds before.
  SetItemCycles(cycle * std::max(loops, 1));
}

void SequencePlay::SetItemCycles(int cycle) {
  for (const Item& item : items_) {
    if (item.play) item.play->SetCycle(cycle);
  }
}

void SequencePlay::ShowStart() {
  opened_ = false;
  loop_ = 0;
  // Last to first, so that when two parts move the same object, the start of the earlier one is
  // written last and stays.
  for (std::size_t i = items_.size(); i-- > 0;) {
    if (Play* play = items_[i].play.Get()) play->Rewind();
  }
}

void SequencePlay::BeginLoop(int loop) {
  if (loopType != LoopType::BackAndForth) {  // which turns around and finds everything where it is
    // Cycles come before the rewind, because the start that a part shows depends on its cycle.
    if (loopType == LoopType::Incremental) SetItemCycles(cycle_ * std::max(loops, 1) + loop);
    ShowStart();
  }
  loop_ = loop;
}

void SequencePlay::Show(float from, float to, int loop) {
  if (loop != loop_) BeginLoop(loop);
  // With a duration of 4, the parts 0.25 to 0.5 are the times 1 to 2, and 3 to 2 in a loop that
  // runs back. A curve that overshoots can also turn the direction within a loop.
  double a = double{Eased(from)} * duration_, b = double{Eased(to)} * duration_;
  if (loopType == LoopType::BackAndForth && loop % 2) {
    a = duration_ - a;
    b = duration_ - b;
  }
  if (b >= a) {
    Forwards(a, b);
  } else {
    Backwards(a, b);
  }
}

void SequencePlay::Forwards(double from, double to) {
  const bool opening = !std::exchange(opened_, true);
  for (std::size_t i = 0; i < items_.size() && IsAlive(); ++i) {
    const double at = items_[i].at;
    if (at > to) break;
    if (items_[i].call) {
      // A call exactly at `to` is made now and not again in the next step, which starts there.
      // Only a call at the very beginning needs `opening`, as no step ends on it before.
      if (at > from || (at == from && opening)) Call(items_[i].call);
    } else if (Play* play = items_[i].play.Get();
               play && !(play->IsComplete() && to - at >= play->Length())) {
      play->Seek(to - at);
    }
  }
}

void SequencePlay::Backwards(double from, double to) {
  // Later parts are undone first, so that the earlier ones have the last word on a shared value.
  for (std::size_t i = items_.size(); i-- > 0 && IsAlive();) {
    const double at = items_[i].at;
    if (items_[i].call) {
      // The mirror of Forwards: the call at `to` is included and the one at `from` is not, so
      // turning around on a call does not repeat it.
      if (at >= to && at < from) Call(items_[i].call);
    } else if (Play* play = items_[i].play.Get(); play && play->Position() > std::max(0.0, to - at)) {
      play->Seek(to - at);
    }
  }
}

}  // namespace engine::detail
