#include <gtest/gtest.h>

#include "app/view/AnimRandomizer.h"
#include "app/view/CameraExtra.h"
#include "app/view/SignFitter.h"
#include "app/view/SlamParticles.h"
#include "app/view/Vibrator.h"
#include "app/world/Settings.h"
#include "engine/animation/Animator.h"
#include "engine/platform/Screen.h"
#include "tests/TestRuntime.h"

using namespace engine;

TEST(Vibrator, LetsThePlayerFeelSomeBlowsOfAnAxe) {
  TestRuntime game;
  std::vector<std::int64_t> pulses;
  VibratorAndroid::SetMotor(
      [&pulses](std::int64_t milliseconds, std::int32_t) { pulses.push_back(milliseconds); });
  Vibrator::ChopTree();
  game.clock.Advance(0.4);
  Vibrator::ChopTree();
  EXPECT_EQ(pulses.size(), 1u);
  game.clock.Advance(0.6);
  Corvane::Settings::VibrateEnabled().SetValue(false);
  Vibrator::ChopTree();
  Vibrator::Upgrade();
  EXPECT_EQ(pulses.size(), 1u);
  Corvane::Settings::VibrateEnabled().SetValue(true);
  Vibrator::ChopTree();
  Vibrator::GearIncredible();
  Vibrator::Fail();
  EXPECT_EQ(pulses, (std::vector<std::int64_t>{25, 25, 75, 75}));
}

TEST(AnimRandomizer, NeverPlaysTheSameTwiceUnlessThereIsNothingElse) {
  for (const int count : {0, 1, 3}) {
    TestRuntime game;
    const auto controller = Make<AnimatorController>();
    controller->layers.resize(1);
    for (int i = 0; i < count; ++i) {
      AnimationState& state = controller->layers[0].states.emplace_back();
      state.name = "move " + std::to_string(i);
    }
    SceneObject* person = Spawn("person");
    Spawn("body", person)->Add<Animator>()->SetController(controller.get());
    const auto* moves = person->Add<AnimRandomizer>(
        [](AnimRandomizer& one) { one.minDurationPerAnim = one.maxDurationPerAnim = 1; });
    game.Step(0.1f);
    EXPECT_EQ(moves->currentClip >= 0, count > 0);
    for (int i = 0; i < 20; ++i) {
      const int before = moves->currentClip;
      game.Run(1);
      EXPECT_EQ(moves->currentClip != before, count > 1);
    }
  }
}

TEST(SlamParticles, KeepTheirDistance) {
  TestRuntime game;
  SceneObject *left = Spawn("left"), *right = Spawn("right");
  left->SetLocalPosition({-3, 0, 0});
  right->SetLocalPosition({0, 0, 5});
  auto* slam = game.Spawn<FX::SlamParticles>([&](FX::SlamParticles& one) {
    one.left = left;
    one.right = right;
    one.spacing = 4;
  });
  game.Step(0.1f);
  EXPECT_EQ(left->LocalPosition(), glm::vec3(-2, 0, 0));
  slam->SetSpacing(1);
  EXPECT_EQ(right->LocalPosition(), glm::vec3(0, 0, 0.5f));
}

TEST(CameraExtra, KeepsWhatIsSeenFromSideToSide) {
  for (const bool orthographic : {true, false}) {
    TestRuntime game;
    SceneObject* object = Spawn("camera");
    auto* camera = object->Add<Camera>([orthographic](Camera& one) { one.orthographic = orthographic; });
    const auto width = [&] {
      const float half =
          orthographic ? camera->orthographicSize : std::tan(glm::radians(camera->fieldOfView) / 2);
      return half * camera->Aspect();
    };
    Screen::Current() = {900, 1600};
    auto* extra = object->Add<CameraExtra>();
    const float narrow = width();
    if (orthographic) camera->orthographicSize *= 2;  // somebody has zoomed
    const struct {
      Screen screen;
      float width;
    } cases[] = {{{900, 1600}, narrow},          {{900, 1800}, narrow},          {{900, 2400}, narrow},
                 {{1200, 1600}, narrow * 4 / 3}, {{3200, 1600}, narrow * 4 / 3}, {{900, 1600}, narrow}};
    for (const auto& [screen, expected] : cases) {
      Screen::Current() = screen;
      extra->ApplyNewResolution();
      EXPECT_NEAR(width(), expected, expected * 1e-4) << screen.width << "x" << screen.height;
    }
  }
}

TEST(SignFitter, CanBeReadFromAnywhereAndKeepsOutOfTheCorners) {
  TestRuntime game;
  auto* camera = Spawn("camera")->Add<Camera>([](Camera& one) { one.orthographic = true; });
  const struct {
    Screen screen;
    float half;       // of the height that is seen
    glm::vec2 place;  // in halves of the screen from its middle
    float size;
  } cases[] = {{{1000, 2000}, 20, {0, 0}, 1},    {{1000, 2000}, 5, {0, 0}, 0.5f},
               {{1000, 2000}, 80, {0, 0}, 2},    {{2000, 1000}, 40, {0, 0}, 2},
               {{1000, 2000}, 20, {0, 0.9f}, 0}, {{1000, 2000}, 20, {0, 0.7f}, 1},
               {{2000, 1000}, 10, {0, 0.9f}, 1}, {{2000, 1000}, 10, {-0.6f, 0.9f}, 0}};
  for (const auto& [screen, half, place, size] : cases) {
    Screen::Current() = screen;
    camera->orthographicSize = half;
    SceneObject* sign = Spawn("sign");
    sign->SetPosition({place.x * half * screen.Aspect(), place.y * half, 10});
    sign->Add<SignFitter>([](SignFitter& one) {
      one.leastView = 10;
      one.mostView = 40;
      one.corner = {0.55f, 0.2f};
    });
    EXPECT_FLOAT_EQ(sign->LocalScale().x, size) << screen.width << ", " << half << ", " << place.y;
  }
}

TEST(SignFitter, ComesBeforeTreesForWhoeverLooksDown) {
  TestRuntime game;
  auto* camera = Spawn("camera")->Add<Camera>();
  camera->Owner().SetLocalEuler({40, 38, 0});
  SceneObject* sign = Spawn("sign");
  sign->SetPosition(30.0f * camera->Owner().Forward() + glm::vec3(1, 2, 0));
  const glm::vec3 place = sign->Position();
  auto* board = sign->Add<SignFitter>([](SignFitter& one) { one.nearer = 20; });
  for (const bool fromAbove : {true, false}) {
    camera->orthographic = fromAbove;
    const glm::vec2 seen = camera->WorldToScreen(place);
    board->Fit();
    EXPECT_NEAR(glm::distance(sign->Position(), place), fromAbove ? 20 : 0, 1e-3);
    EXPECT_NEAR(glm::distance(glm::vec2(camera->WorldToScreen(sign->Position())), seen), 0, 0.1f);
  }
}
