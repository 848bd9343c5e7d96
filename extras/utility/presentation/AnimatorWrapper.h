#pragma once
#include <optional>
#include <string>

#include "engine/animation/Animator.h"
#include "engine/tween/Tween.h"

namespace ElbrinExtra {

/// Handles the first animator on its object or below by name. Without one it does nothing.
class AnimatorWrapper : public engine::Component {
  DESCRIBED(AnimatorWrapper, engine::Component)
 public:
  enum class PlayLoopType { Restart = 0, Yoyo = 1 };
  struct DirectPlayParams {
    std::optional<int> overrideLoops;  // else as the clip has it
    engine::Ease ease = engine::Ease::Linear;
    PlayLoopType loopType = PlayLoopType::Restart;
    float speed = 1;
  };

  void Play(const std::string& state);
  void SetTrigger(const std::string& name);
  void SetFloat(const std::string& name, float value);
  /// From its current value, if no other is given.
  engine::Tween DoFloat(const std::string& name, std::optional<float> from, float to, float duration);

  /// Whether the state that plays, or the next one while it goes over to that, has this name or tag.
  bool IsAtState(const std::string& name, bool checkTag);
  bool IsBeforeState(const std::string& name, bool checkTag);

  /// Plays a clip on the animator's object, or on its own, without any state.
  engine::Tween DirectPlay(engine::AnimationClip* clip, const DirectPlayParams& params);
  engine::Tween DirectPlay(engine::AnimationClip* clip) { return DirectPlay(clip, DirectPlayParams()); }

  void OnDestroy() override;

 private:
  engine::Animator* Animator();
  engine::SceneObject& Target();
  engine::Ref<engine::Animator> animator_;
};

}  // namespace ElbrinExtra
