#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Animator;
class AudioClip;
class ParticleSystem;
}  // namespace engine

/// A chest on the stage of the opener. It is hidden until its turn comes.
class ChestAnimator : public engine::Component {
  DESCRIBED(ChestAnimator, engine::Component)

 public:
  engine::Ref<engine::ParticleSystem> fx;      // flies out of it with each reward
  engine::Ref<engine::SceneObject> lid, lid2;  // the second stands open, and takes the place of the first
  engine::Ref<engine::Animator> animator;      // by default the one on its object or below
  engine::Ref<engine::AudioClip> openSound, shakeSound;

  /// The lid jumps open.
  void PlayAnimOnStart(std::function<void()> onCompleted);
  /// It shakes until something comes out.
  void PlayAnimOnOpenCard(std::function<void()> onCompleted);

  void OnWake() override;

 private:
  void Move(const char* state, const engine::Ref<engine::AudioClip>& sound, std::function<void()> end);
};
