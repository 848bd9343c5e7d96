#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Color.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Ease.h"

namespace engine {

enum class LoopType : std::uint8_t { Restart, BackAndForth, Incremental };
enum class TweenPhase : std::uint8_t { Frame, Late, Physics };
DESCRIBED_ENUM(LoopType, Restart, BackAndForth, Incremental)
DESCRIBED_ENUM(TweenPhase, Frame, Late, Physics)

/// Whose tween it is, and which of them: `{this}` or `{this, "shake"}`.
struct TweenId {
  TweenId() = default;
  template <class T>
  TweenId(const T* owner, std::string_view name = {})  // NOLINT
      : life(LifeOf(owner)), name(name) {}
  template <class T>
  TweenId(const Ref<T>& owner, std::string_view name = {})  // NOLINT
      : life(owner.GetLife()), name(name) {}
  bool operator==(const TweenId&) const = default;

  Life life;
  std::string name;
};

namespace detail {
class Play;
}

/// A change over time that plays by itself from the next frame on. This is a handle: copies mean the same
/// tween, and calls on one that has ended do nothing.
/// `MoveTo(object, place, 0.5f).SetEase(Ease::OutBack).OnComplete([] { ... });`
class Tween {
 public:
  Tween() = default;
  explicit Tween(detail::Play* play);

  Tween& SetEase(Ease ease);
  Tween& SetEase(std::function<float(float)> curve);
  Tween& SetDelay(float seconds);
  Tween& SetLoops(int count, LoopType type = LoopType::Restart);  // -1: for ever
  /// The end is counted from the start. It means nothing after From.
  Tween& SetRelative(bool relative = true);
  Tween& SetPhase(TweenPhase phase, bool realTime = false);
  Tween& SetTimeScale(float scale);
  Tween& SetId(TweenId id);
  /// It dies with the object, and by choice when the object becomes inactive.
  Tween& Link(SceneObject& object, bool whenInactive = false);
  /// It stays after its end, until somebody stops it; it can then be played again.
  Tween& Keep();
  /// Begins at this value, which is set at once. T is the type of the value that changes.
  template <class T> Tween& From(const T& start);

  // Each of these may stop, start or destroy anything.
  Tween& OnStart(std::function<void()> function);  // after the delay
  Tween& OnStep(std::function<void()> function);   // each time the value was set
  Tween& OnComplete(std::function<void()> function);
  Tween& OnStopped(std::function<void()> function);  // whenever it is gone, whatever the reason

  void Pause();
  void Resume();
  void Restart();
  void Complete();  // jumps to the end; an endless one to the end of its loop
  void Stop();      // stays where it is

  bool IsAlive() const { return static_cast<bool>(play_); }
  bool IsPlaying() const;   // neither paused nor complete
  bool IsComplete() const;  // reached its end and was kept
  float Duration() const;   // of one loop

 protected:
  Ref<detail::Play> play_;

 private:
  template <class F> Tween& Set(F&& set);
};

/// Tweens, pauses and calls, one after another or side by side. What goes in plays only as a part of it.
class Sequence : public Tween {
 public:
  Sequence();
  Sequence& Append(Tween tween);  // after all that is in it
  Sequence& Join(Tween tween);    // beside the last one that was put in
  Sequence& Insert(float at, Tween tween);
  Sequence& AppendPause(float seconds);
  Sequence& AppendCall(std::function<void()> function);
  Sequence& InsertCall(float at, std::function<void()> function);

 private:
  void Put(float at, Tween tween);
};

/// Changes whatever can be read and set. T: float, double, a vector, Color or quat (which takes the short
/// way). The start is read when the tween starts.
template <class T>
Tween TweenTo(std::function<T()> get, std::function<void(const T&)> set, const T& end, float seconds);

/// A number on its way from one value to another.
Tween TweenNumber(float from, float to, float seconds, std::function<void(float)> set);

// Of a scene object; they end with it.
Tween MoveTo(SceneObject& object, glm::vec3 position, float seconds);
Tween MoveLocalTo(SceneObject& object, glm::vec3 position, float seconds);
Tween ScaleTo(SceneObject& object, glm::vec3 scale, float seconds);
Tween RotateTo(SceneObject& object, const glm::quat& rotation, float seconds);
Tween RotateLocalTo(SceneObject& object, const glm::quat& rotation, float seconds);
/// By angles in degrees, any number of turns.
Tween RotateLocalBy(SceneObject& object, glm::vec3 degrees, float seconds);
/// To the place in `jumps` arcs of the height `power`.
Tween JumpTo(SceneObject& object, glm::vec3 position, float power, int jumps, float seconds);

enum class PoseValue : std::uint8_t { Position, Rotation, Scale };
/// Swings the local value towards `amount` and around its start, ever less. `vibrato` counts the swings,
/// `elasticity` from 0 to 1 is how far it swings back.
Tween Punch(SceneObject& object, PoseValue value, glm::vec3 amount, float seconds, int vibrato = 10,
            float elasticity = 1);

/// All tweens of an identity at once; each says how many there were.
namespace Tweens {
/// Of all tweens of the game.
int StopAll();
int CountPlaying();
/// Room for so many at once. More find theirs as they come.
void SetCapacity(int tweeners, int sequences);
int Stop(const TweenId& id);
int Complete(const TweenId& id);
int Pause(const TweenId& id);
int Resume(const TweenId& id);
/// Also for those that get this identity later.
int SetTimeScale(const TweenId& id, float scale);
bool IsAlive(const TweenId& id);
}  // namespace Tweens

}  // namespace engine
