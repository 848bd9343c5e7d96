/*
 * Builds tweens and hands out light handles to them. A maker creates a ValuePlay or a PathPlay,
 * which enters itself in the Player, and returns a Tween that refers to it; setters and controls
 * act through that reference and do nothing once the tween is gone. ValuePlay interpolates with
 * the arithmetic of Way for its type, while PathPlay leaves the motion to a function. Makers for
 * scene objects capture a plain pointer, so they link the tween to the object, whose destruction
 * stops it. The functions at the end find tweens by identity.
 */
#include "engine/tween/Tween.h"

#include <numbers>

#include "engine/base/Vectors.h"
#include "engine/tween/Play.h"

namespace engine {
namespace {

using detail::Play;
using detail::Player;

/// What lies between two values of T, `x` times that, and adding it.
template <class T> struct Way {
  T change{};
  static T Sum(const T& a, const T& b) { return a + b; }
  static Way Between(const T& a, const T& b) { return {b - a}; }
  // `x` may lie outside 0 to 1, for curves that overshoot and for loops that add up.
  T From(const T& start, float x) const { return start + change * static_cast<decltype(x)>(x); }
};
template <> struct Way<double> {
  double change = 0;
  static double Sum(double a, double b) { return a + b; }
  static Way Between(double a, double b) { return {b - a}; }
  // The product is formed in double, so a large change keeps its precision.
  double From(double start, float x) const { return start + change * double{x}; }
};
template <> struct Way<Color> {
  Color change;
  static Color Sum(const Color& a, const Color& b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
  static Way Between(const Color& a, const Color& b) {
    return {{b.r - a.r, b.g - a.g, b.b - a.b, b.a - a.a}};
  }
  Color From(const Color& s, float x) const {
    // Channels, alpha included, are not clamped, so an overshooting curve can leave their usual
    // range.
    return {s.r + change.r * x, s.g + change.g * x, s.b + change.b * x, s.a + change.a * x};
  }
};
template <> struct Way<glm::quat> {
  glm::vec3 axis = kUp;
  float angle = 0;
  static glm::quat Sum(const glm::quat& a, const glm::quat& b) { return a * b; }
  static Way Between(const glm::quat& a, const glm::quat& b) {
    // The turn is measured in the frame of `a`, which is why From multiplies it on the right: a *
    // (inverse(a) * b) gives b.
    glm::quat turn = glm::inverse(a) * b;
    // Both signs describe the same rotation, but w = -0.5 reads as 240 degrees and w = 0.5 as 120.
    if (turn.w < 0) turn = -turn;  // the short way
    return {glm::axis(turn), glm::angle(turn)};
  }
  glm::quat From(const glm::quat& start, float x) const { return start * glm::angleAxis(angle * x, axis); }
};

template <class T> class ValuePlay final : public Play {
 public:
  ValuePlay(std::function<T()> get, std::function<void(const T&)> set, const T& end, float seconds)
      : get_(std::move(get)), set_(std::move(set)), end_(end) {
    // A negative time counts as none, and the end is then shown at the first move.
    duration_ = std::max(0.0f, seconds);
  }
  void SetStart(const T& start) {
    start_ = start;
    given_ = true;
    // Written at once, so the object stands at its start during the delay too.
    set_(start);
  }

 protected:
  void Capture() override {
    if (!given_) start_ = get_();
    // Seek lets this run once in a tween's life; a second run would add the start to the end
    // again. With a given start the end is taken as it was passed.
    if (relative && !given_) end_ = Way<T>::Sum(start_, end_);
    way_ = Way<T>::Between(start_, end_);
  }
  // In a sequence that adds up, the start moves on by one whole change for each round already
  // played.
  void ShowStart() override { set_(way_.From(start_, static_cast<float>(cycle_ * std::max(loops, 1)))); }
  void Show(float /*from*/, float to, int loop) override {
    const bool back = loopType == LoopType::BackAndForth && loop % 2;
    const float part = Eased(back ? 1 - to : to);
    // From 10 to 15 with Incremental loops, the middle of loop 2 is 10 + 5 * 2.5 = 22.5.
    const int before = cycle_ * std::max(loops, 1) + (loopType == LoopType::Incremental ? loop : 0);
    // The plain end is written as `end_` itself, since start + change can miss it by a rounding.
    set_(before == 0 && part == 1 ? end_ : way_.From(start_, static_cast<float>(before) + part));
  }

 private:
  std::function<T()> get_;
  std::function<void(const T&)> set_;
  T start_{}, end_;
  Way<T> way_;
  bool given_ = false;
};

/// Calls a function with the part of the way that is done; the function knows the rest.
class PathPlay final : public Play {
 public:
  PathPlay(float seconds, std::function<void()> capture, std::function<void(float)> show)
      : capture_(std::move(capture)), show_(std::move(show)) {
    duration_ = std::max(0.0f, seconds);
  }

 protected:
  // Called when the tween begins to move, not when it is made, so the path starts from where the
  // object is by then.
  void Capture() override { capture_(); }
  void ShowStart() override { show_(0); }
  void Show(float /*from*/, float to, int loop) override {
    // Cycles and Incremental loops do not add up here: each such loop takes the same path again.
    show_(Eased(loopType == LoopType::BackAndForth && loop % 2 ? 1 - to : to));
  }

 private:
  std::function<void()> capture_;
  std::function<void(float)> show_;
};

template <class T, class G, class S>
Tween OfObject(SceneObject& object, G get, S set, const T& end, float seconds) {
  SceneObject* target = &object;
  return TweenTo<T>([target, get] { return (target->*get)(); },
                    [target, set](const T& x) { (target->*set)(x); }, end, seconds)
      .Link(object);
}

}  // namespace

// ---- Tween

Tween::Tween(Play* play) : play_(play) {}

/// Settings of a tween that is gone reach nobody.
template <class F> Tween& Tween::Set(F&& set) {
  if (Play* play = play_.Get()) set(*play);
  return *this;
}

Tween& Tween::SetEase(Ease ease) {
  return Set([&](Play& play) {
    play.ease = ease;
    // Eased prefers a curve, so an old one would hide the new ease.
    play.curve = nullptr;
  });
}
Tween& Tween::SetEase(std::function<float(float)> curve) {
  return Set([&](Play& play) { play.curve = std::move(curve); });
}
Tween& Tween::SetDelay(float seconds) {
  // The getter waits for this delay too, as the values are captured after it.
  return Set([&](Play& play) { play.delay = std::max(0.0f, seconds); });
}
Tween& Tween::SetLoops(int count, LoopType type) {
  return Set([&](Play& play) {
    // Below 0 it goes on without end; 0 plays once, like 1.
    play.loops = count;
    play.loopType = type;
  });
}
Tween& Tween::SetRelative(bool relative) {
  // Looked at only when the start is captured, so it has no effect on a tween that has begun.
  return Set([&](Play& play) { play.relative = relative; });
}
Tween& Tween::SetPhase(TweenPhase phase, bool realTime) {
  return Set([&](Play& play) {
    play.phase = phase;
    // Phase and kind of time matter only to the player. A part of a sequence moves with the
    // sequence, whatever is set here.
    play.realTime = realTime;
  });
}
Tween& Tween::SetTimeScale(float scale) {
  // Applied in Advance, which a sequence does not use for its parts: scale the sequence instead.
  return Set([&](Play& play) { play.timeScale = scale; });
}
Tween& Tween::Keep() {
  // It then rests after its end and can be restarted; without this it is stopped right after
  // onComplete.
  return Set([](Play& play) { play.kept = true; });
}
Tween& Tween::OnStart(std::function<void()> function) {
  // There is room for one function of each kind, so a second call replaces the first.
  return Set([&](Play& play) { play.onStart = std::move(function); });
}
Tween& Tween::OnStep(std::function<void()> function) {
  return Set([&](Play& play) { play.onStep = std::move(function); });
}
Tween& Tween::OnComplete(std::function<void()> function) {
  return Set([&](Play& play) { play.onComplete = std::move(function); });
}
Tween& Tween::OnStopped(std::function<void()> function) {
  return Set([&](Play& play) { play.onStopped = std::move(function); });
}

Tween& Tween::SetId(TweenId id) {
  return Set([&](Play& play) {
    // A scale set earlier for this id also holds for tweens that get the id later. With none
    // remembered, the tween keeps its own scale.
    if (const float scale = Player::Current().ScaleFor(id); scale != 1) play.timeScale = scale;
    play.id = std::move(id);
  });
}

Tween& Tween::Link(SceneObject& object, bool whenInactive) {
  return Set([&](Play& play) {
    // An ended object may send no further Destroyed, so the tween is stopped here.
    if (object.HasEnded()) return play.Stop();
    object.Destroyed.Add<&Play::Stop>(&play);
    // Going inactive stops the tween for good; it does not pause it.
    if (whenInactive) object.ActiveChanged.Add<&Play::OnActiveChanged>(&play);
  });
}

template <class T> Tween& Tween::From(const T& start) {
  // T has to be the type the tween was made with. From<float> on a tween of double, or on a path
  // or a sequence, changes nothing.
  if (auto* play = dynamic_cast<ValuePlay<T>*>(play_.Get())) play->SetStart(start);
  return *this;
}

void Tween::Pause() {
  if (Play* play = play_.Get()) play->paused = true;
}
void Tween::Resume() {
  if (Play* play = play_.Get()) play->paused = false;
}
void Tween::Restart() {
  if (Play* play = play_.Get()) play->Restart();
}
void Tween::Complete() {
  if (Play* play = play_.Get()) play->Complete();
}
void Tween::Stop() {
  if (Play* play = play_.Get()) play->Stop();
}
bool Tween::IsPlaying() const {
  const Play* play = play_.Get();
  // A tween that still waits out its delay counts as playing.
  return play && !play->paused && !play->IsComplete();
}
bool Tween::IsComplete() const {
  const Play* play = play_.Get();
  // Lasting only for one that was kept or belongs to a sequence, since others are stopped after
  // their onComplete.
  return play && play->IsComplete();
}
float Tween::Duration() const {
  const Play* play = play_.Get();
  // The time of one loop, without delay or repeats.
  return play ? play->Duration() : 0;
}

// ---- Sequence

Sequence::Sequence() : Tween(new detail::SequencePlay) {}

void Sequence::Put(float at, Tween tween) {
  Play* part = static_cast<const Sequence&>(tween).play_.Get();
  // The cast holds because the constructor gives each Sequence a SequencePlay. If either side is
  // gone, nothing is added.
  if (auto* play = static_cast<detail::SequencePlay*>(play_.Get()); play && part) play->Put(at, part);
}

Sequence& Sequence::Append(Tween tween) {
  // The end of everything so far, not of the last part: after 3 s at 0 with 1 s joined to it, the
  // next part begins at 3.
  Put(Duration(), tween);
  return *this;
}
Sequence& Sequence::Join(Tween tween) {
  const auto* play = static_cast<detail::SequencePlay*>(play_.Get());
  // The beginning of whatever was put in last, which may also be a call.
  Put(play ? static_cast<float>(play->LastAt()) : 0, tween);
  return *this;
}
Sequence& Sequence::Insert(float at, Tween tween) {
  Put(at, tween);
  return *this;
}
Sequence& Sequence::AppendPause(float seconds) {
  // Only the end moves. A Join after the pause still begins together with the part before it.
  if (auto* play = static_cast<detail::SequencePlay*>(play_.Get())) play->Extend(seconds);
  return *this;
}
Sequence& Sequence::AppendCall(std::function<void()> function) {
  return InsertCall(Duration(), std::move(function));
}
Sequence& Sequence::InsertCall(float at, std::function<void()> function) {
  if (auto* play = static_cast<detail::SequencePlay*>(play_.Get())) play->PutCall(at, std::move(function));
  return *this;
}

// ---- makers

template <class T>
Tween TweenTo(std::function<T()> get, std::function<void(const T&)> set, const T& end, float seconds) {
  return Tween(new ValuePlay<T>(std::move(get), std::move(set), end, seconds));
}

// The templates are defined in this source file, so a type that is not listed below compiles for
// callers but does not link.
#define TWEENED(T)                                                                               \
  template Tween TweenTo<T>(std::function<T()>, std::function<void(const T&)>, const T&, float); \
  template Tween& Tween::From<T>(const T&);
TWEENED(float)
TWEENED(double)
TWEENED(glm::vec2)
TWEENED(glm::vec3)
TWEENED(glm::vec4)
TWEENED(glm::quat)
TWEENED(Color)
#undef TWEENED

Tween TweenNumber(float from, float to, float seconds, std::function<void(float)> set) {
  // The getter returns a constant, so the number starts at `from` however late the tween begins.
  return TweenTo<float>([from] { return from; }, [set = std::move(set)](const float& x) { set(x); }, to,
                        seconds);
}

Tween MoveTo(SceneObject& object, glm::vec3 position, float seconds) {
  return OfObject(object, &SceneObject::Position, &SceneObject::SetPosition, position, seconds);
}
Tween MoveLocalTo(SceneObject& object, glm::vec3 position, float seconds) {
  return OfObject(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, position, seconds);
}
Tween ScaleTo(SceneObject& object, glm::vec3 scale, float seconds) {
  return OfObject(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, scale, seconds);
}
Tween RotateTo(SceneObject& object, const glm::quat& rotation, float seconds) {
  // Takes the short way: a target 270 degrees ahead is reached by turning 90 back. RotateLocalBy
  // can turn further.
  return OfObject(object, &SceneObject::Rotation, &SceneObject::SetRotation, rotation, seconds);
}
Tween RotateLocalTo(SceneObject& object, const glm::quat& rotation, float seconds) {
  return OfObject(object, &SceneObject::LocalRotation, &SceneObject::SetLocalRotation, rotation, seconds);
}

Tween RotateLocalBy(SceneObject& object, glm::vec3 degrees, float seconds) {
  SceneObject* target = &object;
  // Shared by getter and setter. Each step applies only the difference to what was turned before,
  // so 720 degrees make two full turns and rotation from elsewhere is kept.
  auto turned = std::make_shared<glm::vec3>(0);  // so far
  return TweenTo<glm::vec3>([turned] { return *turned; },
                            [target, turned](const glm::vec3& now) {
                              target->SetLocalRotation(target->LocalRotation() * FromEuler(now - *turned));
                              *turned = now;
                            },
                            degrees, seconds)
      .Link(object);
}

Tween JumpTo(SceneObject& object, glm::vec3 position, float power, int jumps, float seconds) {
  SceneObject* target = &object;
  auto start = std::make_shared<glm::vec3>(0);
  return Tween(new PathPlay(
                   seconds, [target, start] { *start = target->Position(); },
                   [=](float t) {
                     // The fraction of the current jump. With 2 jumps, t = 0.25 gives 0.5, where 4
                     // * 0.5 * 0.5 = 1 lifts by the full `power`; at t = 1 it is 0 again, so the
                     // object lands on `position`.
                     const float arc = std::fmod(t * static_cast<float>(std::max(jumps, 1)), 1.0f);
                     target->SetPosition(glm::mix(*start, position, t) + kUp * (power * 4 * arc * (1 - arc)));
                   }))
      .Link(object);
}

Tween Punch(SceneObject& object, PoseValue value, glm::vec3 amount, float seconds, int vibrato,
            float elasticity) {
  SceneObject* target = &object;
  const auto get = [target, value] {
    return value == PoseValue::Position   ? target->LocalPosition()
           : value == PoseValue::Rotation ? target->LocalEuler()
                                          : target->LocalScale();
  };
  const auto set = [target, value](glm::vec3 x) {
    if (value == PoseValue::Position) target->SetLocalPosition(x);
    if (value == PoseValue::Rotation) target->SetLocalEuler(x);
    if (value == PoseValue::Scale) target->SetLocalScale(x);
  };
  auto start = std::make_shared<glm::vec3>(0);
  // Half waves in the whole time: a vibrato of 10 over 0.5 s makes 5. At least one is left for
  // short times.
  const float swings = std::max(1.0f, static_cast<float>(vibrato) * seconds);
  return Tween(new PathPlay(
                   seconds, [get, start] { *start = get(); },
                   [=](float t) {
                     // The factor 1 - t lets the swings die down. The ease is linear so that they
                     // keep an even rhythm.
                     float swing = std::sin(t * swings * std::numbers::pi_v<float>) * (1 - t);
                     // Swings to the far side are scaled: with an elasticity of 0 the value does
                     // not go past its start.
                     if (swing < 0) swing *= elasticity;
                     set(t >= 1 ? *start : *start + amount * swing);
                   }))
      .SetEase(Ease::Linear)
      .Link(object);
}

// ---- by identity

namespace {

template <class F> int ForEach(const std::vector<Play*>& plays, F&& act) {
  for (Play* play : plays) {
    // Acting on one tween can stop another further on in the list. The result still counts all
    // that were found.
    if (play->IsAlive()) act(*play);
  }
  return static_cast<int>(plays.size());
}
template <class F> int ForEach(const TweenId& id, F&& act) {
  return ForEach(Player::Current().With(id), std::forward<F>(act));
}

}  // namespace

int Tweens::StopAll() {
  // Includes paused tweens and those that rest after their end.
  return ForEach(Player::Current().All(), [](Play& play) { play.Stop(); });
}
int Tweens::CountPlaying() {
  // A sequence counts as one, however many parts it has.
  return static_cast<int>(std::ranges::count_if(
      Player::Current().All(), [](const Play* play) { return !play->paused && !play->IsComplete(); }));
}
void Tweens::SetCapacity(int tweeners, int sequences) {
  // Tweens and sequences share one list, so the sum is reserved.
  Player::Current().Reserve(static_cast<std::size_t>(std::max(0, tweeners)) +
                            static_cast<std::size_t>(std::max(0, sequences)));
}
int Tweens::Stop(const TweenId& id) {
  return ForEach(id, [](Play& play) { play.Stop(); });
}
int Tweens::Complete(const TweenId& id) {
  return ForEach(id, [](Play& play) { play.Complete(); });
}
int Tweens::Pause(const TweenId& id) {
  return ForEach(id, [](Play& play) { play.paused = true; });
}
int Tweens::Resume(const TweenId& id) {
  return ForEach(id, [](Play& play) { play.paused = false; });
}
int Tweens::SetTimeScale(const TweenId& id, float scale) {
  // Remembered even if no tween has the id yet; SetId looks it up.
  Player::Current().RememberScale(id, scale);
  return ForEach(id, [scale](Play& play) { play.timeScale = scale; });
}
// Also true for paused tweens and for kept ones that have ended.
bool Tweens::IsAlive(const TweenId& id) { return !Player::Current().With(id).empty(); }

}  // namespace engine
