#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimationName.h"

namespace engine {

class Animator;

/// What an animator tells about a state.
struct AnimationStateInfo {
  DESCRIBED(AnimationStateInfo)
  int name = 0, tag = 0;        // as numbers
  double normalizedTime = 0;    // 1 is its end, 2 that of the second loop
  float length = 0, speed = 1;  // in seconds at speed 1
  bool loops = false;

  bool IsName(AnimationName other) const { return name == other.Hash(); }
  bool IsTag(AnimationName other) const { return tag == other.Hash(); }
  operator Value() const;  // NOLINT
};

/// Follows the states that it is attached to. One serves all animators.
class AnimationStateBehaviour : public Asset {
  DESCRIBED(AnimationStateBehaviour, engine::Asset)
 public:
  virtual void OnStateEnter(Animator&, const AnimationStateInfo&, int /*layer*/) {}
  /// In each frame: as time passes; then, to move the whole object; then, once all parts are in place, to
  /// bend them towards what they hold or stand on.
  virtual void OnStateUpdate(Animator&, const AnimationStateInfo&, int /*layer*/) {}
  virtual void OnStateMove(Animator&, const AnimationStateInfo&, int /*layer*/) {}
  virtual void OnStateReach(Animator&, const AnimationStateInfo&, int /*layer*/) {}
  virtual void OnStateExit(Animator&, const AnimationStateInfo&, int /*layer*/) {}
};

/// What follows a state by itself: when the trigger is set, or, without one, when the state has played out.
struct AnimationTransition {
  DESCRIBED(AnimationTransition)
  std::string to, trigger;
  float fade = 0.1f;  // in seconds
};

struct AnimationState {
  DESCRIBED(AnimationState)
  std::string name, tag;
  Ref<AnimationClip> clip;
  float speed = 1;
  // Names of parameters, if any: one that multiplies the speed, one that is added to the time, and one that
  // takes its place (both in lengths of the clip).
  std::string speedParameter, offsetParameter, timeParameter;
  std::vector<AnimationTransition> next;
  std::vector<Ref<AnimationStateBehaviour>> behaviours;
};

/// States of which one plays at a time. Later layers move what earlier ones have moved.
struct AnimationLayer {
  DESCRIBED(AnimationLayer)
  std::string name;
  float weight = 1;
  std::vector<AnimationState> states;  // it begins with the first

  const AnimationState* Find(AnimationName state) const;
};

/// What an object can do, and how it goes over from one to the other.
class AnimatorController : public Asset {
  DESCRIBED(AnimatorController, engine::Asset)
 public:
  std::vector<AnimationLayer> layers;
  std::map<std::string, double> parameters;  // as they are at first; all others are 0
};

}  // namespace engine
