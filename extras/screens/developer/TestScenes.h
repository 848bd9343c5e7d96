#pragma once
#include "app/world/LifecycleHelper.h"
#include "engine/scene/Component.h"
#include "utility/core/Ranges.h"

namespace ElbrinExtra::DataArchitecture {
class ScriptableString;
}

// Components for scenes in which developers try something out. Files call them by their short names.
namespace TestScenes {

/// Would show how much memory there is. It goes when it wakes.
class ProfilerStatistic : public engine::Component {
  DESCRIBED(ProfilerStatistic, engine::Component)

 public:
  engine::Ref<engine::SceneObject> container;
  float sampleInterval = 1;  // seconds

  void Taptap();
  void OnWake() override;
};

/// Shows what belongs to a level of prestige, below it or else in the whole scene.
class TestFactoryVariants : public engine::Component {
  DESCRIBED(TestFactoryVariants, engine::Component)

 public:
  glm::vec3 offset{300, 0, 0};  // from one to the next, for whoever shows several
  ElbrinExtra::RangeInteger factoryRange{1, 10};

  void Factory1() { SetVariant(0); }
  void Factory2() { SetVariant(1); }
  void Factory3() { SetVariant(2); }
  void Factory4() { SetVariant(3); }
  void Factory5() { SetVariant(4); }
  void SetVariant(std::int32_t i);
  void ShowAll() {}
  void BakeShadows();
};

/// Asks for a save, once for each of the reasons.
class TestSave : public engine::Component {
  DESCRIBED(TestSave, engine::Component)

 public:
  std::vector<SaveRequestSource> sources;
  void Save();
};

/// Ends all tweens of the game, and starts one more in each frame, up to 500.
class TestTween : public engine::Component {
  DESCRIBED(TestTween, engine::Component)

 public:
  std::int32_t tweenerCapacity = 3, sequenceCapacity = 3;  // for which there is room at the start

  void Test();
  void KillAll();
  void OnStart() override;

 private:
  void Begin(float seconds, float less, std::int32_t counter);
};

/// Writes a text into a file of the same name, among those of the player.
class DataCopier : public engine::Component {
  DESCRIBED(DataCopier, engine::Component)

 public:
  engine::Ref<ElbrinExtra::DataArchitecture::ScriptableString> text;
  bool force = false;  // also over a file that is there

  void OnWake() override;
};

}  // namespace TestScenes
