#pragma once
#include "engine/scene/SceneObject.h"
#include "model/values/ReflectionTarget.h"
#include "progression/EmojiConfig.h"
#include "utility/core/Ranges.h"

namespace engine {
class SpriteRenderer;
}

/// Chooses one of the pictures for these moods by chance.
class EmojiRandomizer : public engine::Component {
  DESCRIBED(EmojiRandomizer, engine::Component)

 public:
  bool rndOnAwake = false, rndOnEnable = false;
  ElbrinExtra::DataArchitecture::ReflectionTarget target;  // the member that gets the picture
  std::vector<EmojiConfig::Type> emojiTypes{EmojiConfig::Type::Neutral};

  void Randomize();

  void OnWake() override;
  void OnEnable() override;
};

/// Shows something now and then for a moment.
class EmojiTimer : public engine::Component {
  DESCRIBED(EmojiTimer, engine::Component)

 public:
  engine::Ref<engine::SceneObject> activator;
  ElbrinExtra::RangeFloat intervalRange{6, 10}, showRange{2, 3};  // seconds

  void OnEnable() override;
  void OnDisable() override { StopAllRoutines(); }

 private:
  engine::Routine ShowNowAndThen();
};

/// What a manager thinks of his machine.
class MachineSupervisorEmoji : public engine::Component {
  DESCRIBED(MachineSupervisorEmoji, engine::Component)

 public:
  engine::Ref<engine::SpriteRenderer> target;
  bool randomizeOnEnable = false;

  void ShowRandom();

  void OnEnable() override;
};
