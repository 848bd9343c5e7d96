#include "utility/presentation/CameraMaintainer.h"

#include <gtest/gtest.h>

#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using ElbrinExtra::CameraMaintainer;

namespace {

void SetScreen(int width, int height) {
  Screen::Current().width = width;
  Screen::Current().height = height;
}

}  // namespace

TEST(CameraMaintainer, FitsTheCameraToScreensOfEveryShape) {
  TestRuntime game;
  auto* camera = game.Spawn<Camera>([](Camera& c) { c.orthographic = true; });
  auto* maintainer = camera->Owner().Add<CameraMaintainer>();
  struct Case {
    int width, height;
    float whole, filled;
  };
  for (const Case& c : {Case{9, 16, 16, 16}, Case{9, 20, 20, 16}, Case{3, 4, 16, 12}}) {
    SetScreen(c.width, c.height);
    maintainer->isMax = false;
    game.Step(0.1f);
    EXPECT_FLOAT_EQ(camera->orthographicSize, c.whole);
    maintainer->isMax = true;
    maintainer->SetScale(2);
    EXPECT_FLOAT_EQ(camera->orthographicSize, c.filled * 2);
    maintainer->SetScale(1);
  }
  SetScreen(0, 100);
  maintainer->MaintainCamera();
  EXPECT_FLOAT_EQ(camera->orthographicSize, 12);

  camera->orthographic = false;
  SetScreen(100, 200);
  maintainer->isMax = false;
  maintainer->perspFOV = {90, 60};
  maintainer->MaintainCamera();
  EXPECT_NEAR(camera->fieldOfView, 126.87f, 0.01f);
}

TEST(CameraMaintainer, TakesOverTheSettingsOfAnotherOne) {
  TestRuntime game;
  SetScreen(100, 100);
  auto* camera = game.Spawn<Camera>([](Camera& c) { c.orthographic = true; });
  auto* maintainer = camera->Owner().Add<CameraMaintainer>();
  auto* other = game.Spawn<CameraMaintainer>([](CameraMaintainer& m) {
    m.orthoSize = {1, 6};
    m.isMax = true;
  });
  EXPECT_FALSE(maintainer->CopyAnother(*other, 0, false));
  EXPECT_EQ(maintainer->orthoSize, glm::vec2(1, 6));
  EXPECT_EQ(camera->orthographicSize, 16);

  other->orthoSize = {2, 2};
  int calls = 0;
  EXPECT_TRUE(maintainer->CopyAnother(*other, 1, true, [&calls] { ++calls; }));
  game.Run(1.2);
  EXPECT_TRUE(Near(maintainer->orthoSize, {2, 2}));
  EXPECT_FLOAT_EQ(camera->orthographicSize, 2);
  EXPECT_GT(calls, 5);
}
