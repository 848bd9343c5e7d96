#pragma once
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/scene/Component.h"

namespace engine {

/// Plays the states of a controller on its object and the parts below it. Time alone moves it, whether
/// anybody looks or not.
class Animator final : public Component {
  DESCRIBED(Animator, engine::Component)
 public:
  float speed = 1;
  bool keepsStateWhenDisabled = false;  // it goes on where it was, in place of beginning anew

  AnimatorController* Controller() const { return controller_.Get(); }
  void SetController(Ref<AnimatorController> controller);

  /// At once. `from` is a part of the state's length.
  void Play(AnimationName state, int layer = 0, float from = 0);
  /// Goes over to the state in a part of the length of the one that it leaves, or in seconds.
  void CrossFade(AnimationName state, float part, int layer = 0, float from = 0);
  void CrossFadeInSeconds(AnimationName state, float seconds, int layer = 0, float from = 0);

  /// That which plays, or is being left; an empty one for a layer that is not there.
  AnimationStateInfo CurrentState(int layer = 0) const;
  /// That to which it is going over, if any.
  AnimationStateInfo NextState(int layer = 0) const;
  bool IsInTransition(int layer = 0) const;

  int LayerCount() const { return static_cast<int>(layers_.size()); }
  float LayerWeight(int layer) const;
  void SetLayerWeight(int layer, float weight);

  float GetFloat(AnimationName parameter) const { return static_cast<float>(Get(parameter)); }
  void SetFloat(AnimationName parameter, float value) { parameters_[parameter.Hash()] = value; }
  int GetInt(AnimationName parameter) const { return static_cast<int>(Get(parameter)); }
  void SetInt(AnimationName parameter, int value) { parameters_[parameter.Hash()] = value; }
  bool GetBool(AnimationName parameter) const { return Get(parameter) != 0; }
  void SetBool(AnimationName parameter, bool value) { parameters_[parameter.Hash()] = value; }
  /// The next transition that waits for it uses it up.
  void SetTrigger(AnimationName parameter) { SetBool(parameter, true); }

  void OnEnable() override;
  void OnFrame() override;

 private:
  struct Playing {
    const AnimationState* state = nullptr;
    double time = 0;  // in lengths of its clip
    bool IsFollowed() const { return state && !state->behaviours.empty(); }
  };
  struct Layer {
    const AnimationLayer* authored;
    float weight;
    Playing now, next;
    float faded = 0, fadeSeconds = 0;
    // What it moved when it broke off another transition.
    std::optional<std::vector<std::pair<std::size_t, PartPose>>> left;
  };
  struct Part {
    Ref<SceneObject> object;
    PartPose rest;
    bool moves = false, turns = false, grows = false;
  };
  using Notice = void (AnimationStateBehaviour::*)(Animator&, const AnimationStateInfo&, int);

  double Get(AnimationName parameter) const;
  void PlayByName(const std::string& state) { Play(state); }
  void Begin();
  void FindParts();
  Layer* FindState(AnimationName name, int layer, const AnimationState*& state);
  float SpeedOf(const AnimationState& state) const;
  AnimationStateInfo InfoOf(const Playing& playing) const;
  double TimeOf(const Playing& playing) const;
  void Tell(Notice notice, Playing playing, int layer);
  void TellAll(Notice notice);
  void Advance(int layer, float seconds);
  void Move(Playing& playing, float seconds);
  void FollowTransitions(int layer);
  void Pose();
  void Mix(const Layer& layer, std::vector<PartPose>& poses) const;
  void Apply(const Playing& playing, std::vector<PartPose>& poses) const;

  Ref<AnimatorController> controller_, partsOf_;
  std::vector<Layer> layers_;
  std::unordered_map<int, double> parameters_;
  std::vector<Part> parts_;
  std::vector<std::pair<const AnimationClip*, std::vector<std::size_t>>> movedBy_;  // the part of each track
};

}  // namespace engine
