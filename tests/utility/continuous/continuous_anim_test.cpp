#include <gtest/gtest.h>

#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/continuous/Fader.h"
#include "utility/continuous/Glider.h"
#include "utility/continuous/Mover.h"
#include "utility/continuous/Pulser.h"
#include "utility/continuous/Roller.h"
#include "utility/continuous/Spinner.h"
#include "utility/continuous/Tilter.h"
#include "utility/continuous/Zoomer.h"

using namespace engine;
using namespace ElbrinExtra::MonoAnim;

TEST(ContinuousAnim, SwellsAndShrinksUntilItIsTurnedOff) {
  TestRuntime game;
  auto* pulser = game.Spawn<Pulser>();
  SceneObject& object = pulser->Owner();
  game.Run(0.45, 0.05f);
  EXPECT_TRUE(Near(object.LocalScale(), glm::vec3(1.15f)));
  game.Run(0.2, 0.05f);
  EXPECT_TRUE(Near(object.LocalScale(), glm::vec3(1.075f)));
  pulser->TurnOff(true);
  EXPECT_EQ(object.LocalScale(), glm::vec3(1));
  pulser->time = 0;
  pulser->TurnOn();
  game.Run(0.1, 0.05f);
  EXPECT_EQ(object.LocalScale(), glm::vec3(1));
}

TEST(ContinuousAnim, EndsAtItsOwnPlaceAndSizeWhenItIsTurnedOn) {
  TestRuntime game;
  auto* glider = game.Spawn<Glider>([](Glider& g) {
    g.from = true;
    g.offset = {0, -100, 0};
  });
  auto* zoomer = game.Spawn<Zoomer>();
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(glider->Owner().LocalPosition(), glm::vec3(0, -100, 0));
    EXPECT_EQ(zoomer->Owner().LocalScale(), glm::vec3(0));
    game.Run(0.5, 0.05f);
    EXPECT_EQ(glider->Owner().LocalPosition(), glm::vec3(0));
    EXPECT_EQ(zoomer->Owner().LocalScale(), glm::vec3(1));
    glider->TurnOff(false);
    zoomer->TurnOff(true);
    glider->TurnOn();
    zoomer->TurnOn();
  }
}

TEST(ContinuousAnim, FadesFasterWhileItPlaysAndNextTime) {
  TestRuntime game;
  auto* group = game.Spawn<CanvasGroup>();
  auto* fader = group->Owner().Add<CanvasGroupFader>();
  game.Run(0.25, 0.05f);
  EXPECT_NEAR(group->Alpha(), 0.75f, 0.06f);
  fader->SetSpeed(2);
  game.Run(0.25, 0.05f);
  EXPECT_NEAR(group->Alpha(), 0.25f, 0.06f);
  fader->SetEnabled(false);
  EXPECT_EQ(group->Alpha(), 1);
  fader->SetEnabled(true);
  game.Run(0.3, 0.05f);
  EXPECT_NEAR(group->Alpha(), 0.4f, 0.11f);
  auto* lost = game.Spawn<Fader>();  // nothing to fade
  lost->TurnOff(true);
}

TEST(ContinuousAnim, MovesAndTurnsAsLongAsItIsEnabled) {
  TestRuntime game;
  auto* mover = game.Spawn<Mover>();
  auto* spinner = game.Spawn<Spinner>();
  auto* tilter = game.Spawn<Tilter>([](Tilter& t) { t.speed = 90; });
  auto* roller = game.Spawn<Roller>([](Roller& r) { r.angle = {0, 0, 90}; });
  mover->SetTargetWorldPos({0, 2, 0});
  game.Run(0.5, 0.05f);
  EXPECT_TRUE(Near(mover->Owner().LocalPosition(), {0, 2, 0}));
  game.Run(0.25, 0.05f);
  EXPECT_TRUE(Near(mover->Owner().LocalPosition(), {0, 1, 0}));
  EXPECT_NEAR(spinner->Owner().LocalEuler().z, 67.5f, 0.1f);
  game.Run(0.3, 0.05f);
  EXPECT_NEAR(tilter->Owner().LocalEuler().z, 10, 0.1f);
  game.Run(0.5, 0.05f);
  EXPECT_NEAR(roller->Owner().LocalEuler().z, 90, 0.1f);  // it rests
  game.Run(1.5, 0.05f);
  EXPECT_NEAR(roller->Owner().LocalEuler().z, 180, 0.1f);
  for (AContinuousAnim* anim : std::initializer_list<AContinuousAnim*>{mover, spinner, tilter, roller}) {
    anim->Owner().SetActive(false);
    EXPECT_TRUE(Near(anim->Owner().LocalPosition(), glm::vec3(0)));
    EXPECT_TRUE(Near(anim->Owner().LocalEuler(), glm::vec3(0)));
  }
}
