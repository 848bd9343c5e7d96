#include <gtest/gtest.h>

#include <cmath>

#include "app/view/FirstPersonInput.h"
#include "app/view/WorldFirstPersonCam.h"
#include "app/world/WorldBoundsComponent.h"
#include "app/world/WorldVisual.h"
#include "factory/machines/MachineGround.h"
#include "tests/Near.h"
#include "tests/app/world/TestUniverse.h"

using glm::vec2;
using glm::vec3;

namespace {

/// Somebody who walks in a field of 20 x 20 m.
struct FirstPerson : testing::Test {
  void Begin() {
    engine::SceneObject* world = engine::Spawn("world", nullptr, false);
    world->Add<WorldBoundsComponent>([](WorldBoundsComponent& part) {
      part.bounds.size = {20, 0, 20};
      part.isForFirstPerson = true;
    });
    walker = engine::Spawn("walker", world);
    neck = engine::Spawn("neck", walker);
    head = engine::Spawn("head", neck);
    cam = walker->Add<WorldFirstPersonCam>([this](WorldFirstPersonCam& c) {
      c.moveRoot = walker;
      c.yawRoot = neck;
      c.pitchRoot = head;
    });
    world->Add<WorldVisual>([this](WorldVisual& visual) { visual.data = game.main; });
    world->SetActive(true);
    game.Step(0.1f);  // from now on a frame has that length
  }
  float Pitch() const { return std::remainder(head->LocalEuler().x, 360.0f); }
  float Yaw() const { return std::remainder(neck->LocalEuler().y, 360.0f); }
  static void Drag(vec2 speed) { FirstPersonInput::OnDrag()(speed); }
  static void Push(vec2 stick, int frames = 1) {
    for (int i = 0; i < frames; ++i) FirstPersonInput::OnJoystick()(stick);
  }

  TestUniverse game;
  engine::SceneObject *walker = nullptr, *neck = nullptr, *head = nullptr;
  WorldFirstPersonCam* cam = nullptr;
};

}  // namespace

TEST_F(FirstPerson, LooksAnywhereButNeverTurnsOver) {
  Begin();
  EXPECT_FALSE(cam->HasChanged());
  EXPECT_FALSE(game.main->FirstPersonPosition);
  Drag({1, 0});
  EXPECT_NEAR(Yaw(), -12, 0.01f) << "the world goes along with the finger";
  const struct { float drag, pitch; } steps[] = {{1, 12}, {20, 89}, {1, 89}, {-2, 65}, {-14, -89}, {-1, -89}};
  for (const auto& [drag, pitch] : steps) {
    Drag({0, drag});
    EXPECT_NEAR(Pitch(), pitch, 0.05f) << "after a drag of " << drag;
  }
  EXPECT_TRUE(cam->HasChanged());
  EXPECT_TRUE(Near(*game.main->FirstPersonYawPitch, vec2(271, 348), 0.05f));
}

TEST_F(FirstPerson, WalksAlongTheEdge) {
  Begin();
  neck->SetLocalEuler({0, 45, 0});
  Push({0, 1}, 2);
  EXPECT_TRUE(Near(walker->Position(), vec3(std::sqrt(0.5f), 0, std::sqrt(0.5f)), 1e-4f));
  Push({1, 0}, 20);  // to the right, until there is no more room
  EXPECT_TRUE(Near(walker->Position(),
                   vec3(std::sqrt(50.0f) + std::sqrt(0.5f), 0, -std::sqrt(50.0f) + std::sqrt(0.5f)), 1e-3f));
  Push({1, 0}, 40);
  Push({0, 1}, 10);
  EXPECT_TRUE(Near(walker->Position(), vec3(10, 0, -10 + 5 * std::sqrt(0.5f)), 1e-3f));
  EXPECT_EQ(game.main->FirstPersonPosition, walker->Position());
  cam->joystickTurn = true;
  Push({1, 0}, 5);
  EXPECT_NEAR(Yaw(), 60, 0.01f);
  cam->SetEnabled(false);
  Push({0, -1});
  EXPECT_EQ(game.main->FirstPersonPosition, walker->Position());
}

TEST_F(FirstPerson, BeginsWhereTheLastWalkEnded) {
  game.main->FirstPersonPosition = {3, 0, 400};
  game.main->FirstPersonYawPitch = {350, 30};
  Begin();
  EXPECT_EQ(walker->Position(), vec3(3, 0, 10)) << "within its area";
  EXPECT_NEAR(Pitch(), -10, 0.01f);
  EXPECT_NEAR(Yaw(), 30, 0.01f);
  EXPECT_FALSE(cam->HasChanged());
}

TEST_F(FirstPerson, BeginsAnewWhereAMachineStands) {
  game.main->FirstPersonPosition = {3, 0, 4};
  Begin();
  auto* machine =
      engine::Spawn("machine", &cam->World()->Owner())->Add<MachineGround>([](MachineGround& one) {
        one.bounds = {{0, 0.8f, 0}, {3, 1.7f, 4.4f}};
      });
  for (const float x : {6.0f, 3.0f}) {
    machine->Owner().SetPosition({x, 0, 4});
    walker->SetActive(false);
    walker->SetActive(true);
    EXPECT_EQ(walker->Position(), x == 3 ? vec3(0) : vec3(3, 0, 4));
  }
}

TEST_F(FirstPerson, IgnoresAPlaceThatIsNone) {
  game.main->FirstPersonPosition = {NAN, 0, 1};
  game.main->FirstPersonYawPitch = {INFINITY, 30};
  Begin();
  EXPECT_EQ(walker->Position(), vec3(0));
  EXPECT_EQ(neck->LocalEuler(), vec3(0));
}
