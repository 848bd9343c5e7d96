#include <gtest/gtest.h>

#include <numbers>

#include "engine/base/Vectors.h"
#include "motion/VehicleTurning.h"
#include "motion/VehicleWheel.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

class VehicleTurningTest : public testing::Test {
 protected:
  VehicleTurningTest() {
    wheel->SetLocalPosition({0, 0, -3});
    turning = vehicle->Add<VehicleTurning>([this](VehicleTurning& t) { t.backWheel = wheel; });
  }
  void Drive(glm::vec3 way, int steps) {
    for (int i = 0; i < steps; ++i) {
      vehicle->SetPosition(vehicle->Position() + way / static_cast<float>(steps));
      game.Step(1 / 60.0f);
    }
  }

  TestRuntime game;
  SceneObject* vehicle = Spawn("vehicle");
  SceneObject* wheel = Spawn("wheel", vehicle);
  VehicleTurning* turning;
};

}  // namespace

TEST_F(VehicleTurningTest, DragsTheWheelBehindAndTurnsTheBody) {
  EXPECT_EQ(wheel->Parent(), nullptr);
  Drive({0, 0, 10}, 60);
  EXPECT_TRUE(Near(wheel->Position(), {0, 0, 7}, 1e-3f));
  Drive({2, 0, 0}, 20);
  EXPECT_NEAR(glm::distance(wheel->Position(), vehicle->Position()), 3, 0.1f);
  EXPECT_GT(vehicle->Euler().y, 5);  // it has begun to turn
  Drive({20, 0, 0}, 200);
  EXPECT_NEAR(vehicle->Euler().y, 90, 0.5f);
  EXPECT_TRUE(Near(wheel->Position(), vehicle->Position() - glm::vec3(3, 0, 0), 0.03f));
}

TEST_F(VehicleTurningTest, PutsTheWheelBehindAVehicleThatWasMoved) {
  vehicle->SetPose({50, 0, 0}, FromEuler({0, 90, 0}));
  turning->ResetWheel();
  EXPECT_TRUE(Near(wheel->Position(), {47, 0, 0}, 1e-4f));
}

TEST_F(VehicleTurningTest, TakesTheWheelWithItAndNeedsOne) {
  Destroy(vehicle);
  EXPECT_FALSE(wheel->IsAlive());
  auto* without = game.Spawn<VehicleTurning>();
  EXPECT_FALSE(without->Enabled());
}

TEST(VehicleWheel, TurnsByTheWayThatItMakes) {
  TestRuntime game;
  SceneObject* vehicle = Spawn("vehicle");
  auto* wheel = Spawn("wheel", vehicle)->Add<VehicleWheel>([](VehicleWheel& w) {
    w.radius = 0.5f;
    w.axes = Axis::Z;
    w.fwAxes = Axis::X;
  });
  const auto drive = [&](float way) {
    vehicle->SetPosition(vehicle->Position() + glm::vec3(way, 0, 0));
    game.Step(0.1f);
  };
  const auto angle = [&] { return wheel->Owner().LocalEuler().z; };
  drive(0);
  const float quarter = 0.25f * std::numbers::pi_v<float>;
  drive(quarter);
  EXPECT_NEAR(angle(), 90, 0.01f);
  drive(-2 * quarter);
  EXPECT_NEAR(angle(), 270, 0.01f);
  vehicle->SetActive(false);
  vehicle->SetActive(true);
  drive(100);  // it was put there
  EXPECT_NEAR(angle(), 270, 0.01f);
  drive(quarter);
  EXPECT_NEAR(angle(), 0, 0.02f);
}
