#include <gtest/gtest.h>

#include "app/world/GameConfig.h"
#include "factory/machines/SpeedController.h"
#include "factory/machines/SpeedModifier.h"
#include "model/idle/Parameter.h"
#include "motion/components/BySpeedMovement.h"
#include "tests/TestRuntime.h"

using Corvane::Idle::Parameter;

namespace {

struct Speed : testing::Test {
  Speed() {
    GameConfig::Instance().machineWorkerSpeedRange = {1.4f, 1.8f};
    controller = game.Spawn<SpeedController>();
  }
  TestRuntime game;
  SpeedController* controller;
  std::shared_ptr<Parameter> boost = engine::Make<Parameter>("boost", 1);
};

}  // namespace

TEST_F(Speed, FollowsTheLevel) {
  for (const auto& [level, speed] : {std::pair(0.0f, 1.4f), {0.5f, 1.6f}, {3.0f, 1.8f}}) {
    controller->UpdateSpeedViaLerpRange(level);
    EXPECT_FLOAT_EQ(controller->Speed(), speed);
  }
}

TEST_F(Speed, IsRaisedByABoostWithinItsRange) {
  controller->UpdateSpeedViaLerpRange(0.5f);
  controller->Register(boost.get());
  boost->SetValue(1);
  EXPECT_FLOAT_EQ(controller->Speed(), 1.6f) << "nothing was boosted before";
  boost->SetValue(1.1);
  EXPECT_FLOAT_EQ(controller->Speed(), 1.76f);
  controller->UpdateSpeedViaLerpRange(0);
  EXPECT_FLOAT_EQ(controller->Speed(), 1.76f);
  boost->SetValue(1);
  EXPECT_FLOAT_EQ(controller->Speed(), 1.6f);
  boost->SetValue(2);
  EXPECT_FLOAT_EQ(controller->Speed(), 1.8f);
  controller->Unregister();
  boost->SetValue(1);
  EXPECT_FLOAT_EQ(controller->Speed(), 1.8f);
  controller->Register(nullptr);
  EXPECT_TRUE(game.HasLogged("Parameter not found"));
}

TEST_F(Speed, ReachesAllWhoMove) {
  auto* worker = game.Spawn<Tavomir::BySpeedMovement>();
  worker->SetMovingSpeed(10);
  worker->SetAngularSpeed(100);
  auto* modifier = worker->Owner().Add<SpeedModifier>();
  controller->AddSpeedModifier(*modifier);
  EXPECT_FLOAT_EQ(worker->MovingSpeed(), 14);
  controller->SetSpeed(2);
  EXPECT_FLOAT_EQ(worker->MovingSpeed(), 20);
  EXPECT_FLOAT_EQ(worker->AngularSpeed(), 200);
}
