#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

/// Ground whose top is at y = 0, and bodies above it.
class BodiesTest : public testing::Test {
 protected:
  BodiesTest() {
    ground = game.Spawn<BoxCollider>([](BoxCollider& box) { box.SetSize({20, 1, 20}); });
    ground->Owner().SetPosition({0, -0.5f, 0});
  }
  Rigidbody* MakeBody(glm::vec3 place, glm::vec3 size = glm::vec3(1), SceneObject* parent = nullptr) {
    SceneObject* object = Spawn("body", parent);
    object->SetPosition(place);
    object->Add<BoxCollider>([size](BoxCollider& box) { box.SetSize(size); });
    return object->Add<Rigidbody>();
  }

  TestRuntime game;
  BoxCollider* ground;
};

TEST_F(BodiesTest, FallAndRestOnEachKindOfCollider) {
  const auto slope = Make<Mesh>();
  slope->Change().positions = {{-3, 1, -3}, {-3, 1, 3}, {3, 1, 3}, {3, 1, -3}};
  slope->Change().triangles = {{0, 1, 2, 0, 2, 3}};
  game.Spawn<MeshCollider>([&](MeshCollider& mesh) { mesh.SetSharedMesh(slope); })
      ->Owner()
      .SetPosition({7, 0, 0});
  const Rigidbody *onBox = MakeBody({0, 3, 0}), *onMesh = MakeBody({7, 3, 0});
  const auto wedge = Make<Mesh>();
  wedge->Change().positions = {{-1, 0, -1}, {1, 0, -1}, {0, 0, 1}, {0, 1, 0}};
  SceneObject* pyramid = Spawn("pyramid");
  pyramid->SetPosition({-5, 3, 0});
  pyramid->Add<MeshCollider>([&](MeshCollider& mesh) { mesh.SetSharedMesh(wedge); });
  pyramid->Add<Rigidbody>();
  game.Run(0.5, 0.02f);
  EXPECT_NEAR(onBox->Owner().Position().y, 3 - 9.81f / 2 * 0.25f, 0.1f);
  game.Run(4, 0.02f);
  EXPECT_NEAR(onBox->Owner().Position().y, 0.5f, 0.02f);
  EXPECT_NEAR(onMesh->Owner().Position().y, 1.5f, 0.02f);
  EXPECT_NEAR(pyramid->Position().y, 0, 0.02f);
  EXPECT_EQ(onBox->velocity, glm::vec3(0));

  ground->Owner().SetActive(false);
  game.Run(1, 0.02f);
  EXPECT_LT(onBox->Owner().Position().y, -3) << "it wakes when the ground goes";
}

TEST_F(BodiesTest, TakeForcesByTheirMode) {
  const struct {
    ForceMode mode;
    float speed;
  } cases[] = {{ForceMode::Force, 0.02f * 8 / 2},
               {ForceMode::Acceleration, 0.02f * 8},
               {ForceMode::Impulse, 4},
               {ForceMode::VelocityChange, 8}};
  for (const auto& c : cases) {
    Rigidbody* body = MakeBody({0, 50, 0});
    body->useGravity = false;
    body->mass = 2;
    body->AddForce({8, 0, 0}, c.mode);
    game.Step(0.02f);
    EXPECT_NEAR(body->velocity.x, c.speed, c.speed * 0.01f);
    Destroy(&body->Owner());
  }
  Rigidbody* body = MakeBody({0, 50, 0});
  body->AddForce({0, 0, 1}, ForceMode::Impulse, glm::vec3(0.5f, 50, 0));
  game.Step(0.02f);
  EXPECT_LT(body->angularVelocity.y, -1) << "a push at its right side turns it to the left";
}

TEST_F(BodiesTest, AreHeldPushedAndStopped) {
  Rigidbody* frozen = MakeBody({0, 5, 0});
  frozen->constraints = Rigidbody::FreezePositionY;
  Rigidbody* kinematic = MakeBody({-5, 0.5f, 0});
  kinematic->isKinematic = true;
  Rigidbody* pushed = MakeBody({-3, 0.5f, 0});
  MakeBody({5, 0.5f, 0})->isKinematic = true;
  Rigidbody* bullet = MakeBody({5, 0.5f, 6}, glm::vec3(0.1f));
  bullet->useGravity = false;
  bullet->collisionDetectionMode = CollisionDetectionMode::Continuous;
  bullet->velocity = {0, 0, -900};
  for (int i = 0; i < 100; ++i) {
    kinematic->Owner().SetPosition(kinematic->Owner().Position() + glm::vec3(0.02f, 0, 0));
    game.Step(0.02f);
  }
  EXPECT_EQ(frozen->Owner().Position(), glm::vec3(0, 5, 0));
  EXPECT_GT(pushed->Owner().Position().x, -2.1f);
  EXPECT_GT(bullet->Owner().Position().z, 0.4f);
}

TEST_F(BodiesTest, OfWhichOneHangsBelowTheOtherKeepTheirPlaces) {
  Rigidbody* above = MakeBody({0, 20, 0});
  Rigidbody* below = MakeBody({0, 18, 0}, glm::vec3(1), &above->Owner());
  above->useGravity = false;
  above->velocity = {1, 0, 0};
  below->useGravity = false;
  game.Run(1, 0.02f);
  EXPECT_NEAR(above->Owner().Position().x, 1, 0.05f);
  EXPECT_NEAR(below->Owner().Position().x, 0, 1e-4f);
  above->Owner().SetPosition({0, 30, 0});
  game.Step(0.02f);
  EXPECT_NEAR(below->Owner().Position().y, 28, 1e-3f) << "who moves an object takes all below it along";
}

TEST_F(BodiesTest, AreJoinedAndTurnAsTheirDriveWants) {
  Rigidbody* post = MakeBody({0, 5, 0});
  post->isKinematic = true;
  Rigidbody* arm = MakeBody({1, 5, 0}, {1, 0.1f, 0.1f}, &post->Owner());
  auto* joint = arm->Owner().Add<ConfigurableJoint>([&](ConfigurableJoint& one) {
    one.anchor = {-0.5f, 0, 0};
    one.SetConnectedBody(post);
  });
  const auto end = [&] { return arm->Owner().ToWorld({-0.5f, 0, 0}); };
  game.Run(0.5, 0.02f);
  EXPECT_LT(arm->Owner().Position().y, 4.8f) << "without a drive it hangs down";
  EXPECT_LT(glm::distance(end(), {0.5f, 5, 0}), 0.01f);

  const glm::quat wanted = FromEuler({20, 50, 30});
  joint->slerpDrive = {200, 10, 1e6f};
  joint->targetRotation = joint->TargetFor(wanted, {1, 0, 0, 0});
  game.Run(3, 0.02f);
  EXPECT_LT(glm::degrees(glm::angle(arm->Owner().LocalRotation() * glm::inverse(wanted))), 3);
  EXPECT_LT(glm::distance(end(), {0.5f, 5, 0}), 0.01f);
}

TEST_F(BodiesTest, ComeAndGoWhileOthersMove) {
  Rigidbody *post = MakeBody({0, 5, 0}), *arm = MakeBody({1, 5, 0}), *other = MakeBody({0, 9, 0});
  post->isKinematic = true;
  arm->Owner().Add<ConfigurableJoint>()->SetConnectedBody(post);
  game.Run(0.2, 0.02f);
  Destroy(&post->Owner());
  game.Run(0.2, 0.02f);
  EXPECT_LT(arm->velocity.y, -1) << "nothing holds it any more";
  arm->Owner().SetActive(false);
  const glm::vec3 place = arm->Owner().Position();
  game.Run(0.2, 0.02f);
  EXPECT_EQ(arm->Owner().Position(), place);
  const SceneObject& object = other->Owner();
  Destroy(other);
  Destroy(&arm->Owner());
  const float height = object.Position().y;
  game.Run(0.2, 0.02f);
  EXPECT_EQ(object.Position().y, height);
}

TEST_F(BodiesTest, PassThroughWhomTheyIgnore) {
  Rigidbody *falling = MakeBody({0, 2, 0}), *resting = MakeBody({5, 0.5f, 0});
  falling->Owner().Get<Collider>()->SetIgnores(*ground, true);
  game.Run(4, 0.02f);
  EXPECT_LT(falling->Owner().Position().y, -2);
  EXPECT_NEAR(resting->Owner().Position().y, 0.5f, 0.02f);
  ground->SetIgnores(*resting->Owner().Get<Collider>(), true);
  game.Run(1, 0.02f);
  EXPECT_LT(resting->Owner().Position().y, -2);
}

}  // namespace
