#include "engine/physics/Physics.h"

#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

/// A box, a ball and a level square, each 2 m wide, in a row from x = 0 to 20; they reach up to y = 1, 1 and
/// 0.
class PhysicsTest : public testing::Test {
 protected:
  PhysicsTest() {
    box = game.Spawn<BoxCollider>([](BoxCollider& b) { b.SetSize({2, 2, 2}); });
    ball = game.Spawn<SphereCollider>();
    ball->Owner().SetLocalScale({2, 2, 2});
    ball->Owner().SetPosition({10, 0, 0});
    MeshData& data = square->Change();
    data.positions = {{-1, 0, -1}, {-1, 0, 1}, {1, 0, 1}, {1, 0, -1}};
    data.texCoords[0] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    data.triangles = {{0, 1, 2, 0, 2, 3}};
    mesh = game.Spawn<MeshCollider>([this](MeshCollider& m) { m.SetSharedMesh(square); });
    mesh->Owner().SetPosition({20, 0, 0});
  }
  /// Down from y = 5.
  RaycastHit Down(float x, float z = 0, float most = INFINITY, const ColliderFilter& filter = {}) {
    RaycastHit hit;
    Physics::Raycast({{x, 5, z}, {0, -1, 0}}, hit, most, filter);
    return hit;
  }

  TestRuntime game;
  std::shared_ptr<Mesh> square = Make<Mesh>();
  BoxCollider* box;
  SphereCollider* ball;
  MeshCollider* mesh;
};

TEST_F(PhysicsTest, RaysTellWhereTheyMeetEachKind) {
  const struct {
    float x, z;
    Collider* collider;
    float distance;
  } cases[] = {{0.9f, 0.9f, box, 4},   {1.1f, 0, nullptr, 0},     {10, 0, ball, 4},
               {10.6f, 0, ball, 4.2f}, {10.9f, 0.9f, nullptr, 0}, {20.5f, 0.5f, mesh, 5},
               {21.1f, 0, nullptr, 0}};
  for (const auto& c : cases) {
    const RaycastHit hit = Down(c.x, c.z);
    EXPECT_EQ(hit.collider.Get(), c.collider) << c.x;
    EXPECT_NEAR(hit.distance, c.distance, 1e-4f) << c.x;
  }
  EXPECT_NEAR(Down(20.5f, 0.5f).texCoord.x, 0.75f, 1e-5f);
  EXPECT_TRUE(Same(Down(20, 0).normal, kUp));
  EXPECT_TRUE(Same(Down(0, 0).normal, kUp));
  RaycastHit hit;
  EXPECT_FALSE(Physics::Raycast({{20, -5, 0}, kUp}, hit));  // the back of a triangle
  EXPECT_FALSE(Physics::Raycast({{0, 0, 0}, kUp}, hit));    // from inside
}

TEST_F(PhysicsTest, RaysRespectTurnLengthLayersAndTriggers) {
  box->Owner().SetEuler({0, 0, 45});
  EXPECT_NEAR(Down(0).distance, 5 - std::sqrt(2.0f), 1e-4f);
  EXPECT_FALSE(Down(0, 0, 3).collider);
  box->Owner().layer = 3;
  EXPECT_FALSE(Down(0, 0, INFINITY, {~8}).collider);
  EXPECT_TRUE(Down(0, 0, INFINITY, {8}).collider);
  box->isTrigger = true;
  EXPECT_FALSE(Down(0, 0, INFINITY, {-1, TriggerQuery::Ignore}).collider);
  box->Owner().SetActive(false);
  EXPECT_FALSE(Down(0).collider);
  RaycastHit hit;
  EXPECT_TRUE(Physics::Linecast({5, 0, 0}, {30, 0, 0}, hit));
  EXPECT_EQ(hit.collider.Get(), ball);
  EXPECT_FALSE(Physics::Linecast({5, 0, 0}, {8.9f, 0, 0}, hit));
}

TEST_F(PhysicsTest, BoxesMeetWhatReachesIntoThem) {
  const glm::vec3 half(0.5f);
  const glm::quat turned = FromEuler({0, 45, 0});
  const struct {
    glm::vec3 at;
    glm::quat rotation;
    Collider* collider;
  } cases[] = {
      {{1.4f, 0, 0}, {1, 0, 0, 0}, box},
      {{1.6f, 0, 0}, {1, 0, 0, 0}, nullptr},
      {{1.6f, 0, 0}, turned, box},
      {{11.4f, 0, 0}, {1, 0, 0, 0}, ball},
      {{11.3f, 1.3f, 0}, {1, 0, 0, 0}, nullptr},
      {{20, 0.4f, 0}, {1, 0, 0, 0}, mesh},
      {{20, 0.6f, 0}, {1, 0, 0, 0}, nullptr},
  };
  for (const auto& c : cases) {
    const auto found = Physics::OverlapBox(c.at, half, c.rotation);
    EXPECT_EQ(found, c.collider ? std::vector<Collider*>{c.collider} : std::vector<Collider*>()) << c.at.x;
  }
  EXPECT_TRUE(Physics::CheckBox({10, 0, 0}, {15, 1, 1}));
}

/// Counts who comes and goes.
class Watcher : public Object {
 public:
  explicit Watcher(Collider& c) {
    c.TriggerEntered.Add<&Watcher::OnEnter>(this);
    c.TriggerLeft.Add<&Watcher::OnLeave>(this);
    c.CollisionEntered.Add<&Watcher::OnHit>(this);
  }
  int entered = 0, left = 0, hit = 0;
  Collider* last = nullptr;

 private:
  void OnEnter(Collider* c) { ++entered, last = c; }
  void OnLeave(Collider*) { ++left; }
  void OnHit(Collider*) { ++hit; }
};

TEST_F(PhysicsTest, MovedCollidersNoticeWhomTheyEnterAndLeave) {
  Watcher atBox(*box), atBall(*ball);
  box->isTrigger = true;
  game.Run(0.1);
  EXPECT_EQ(atBox.entered, 0);
  ball->Owner().SetPosition({1.5f, 0, 0});
  game.Run(0.1);
  ball->Owner().SetPosition({1.2f, 0, 0});
  game.Run(0.1);
  EXPECT_EQ(atBox.entered, 1);
  EXPECT_EQ(atBox.last, ball);
  EXPECT_EQ(atBall.entered, 1);
  EXPECT_EQ(atBox.left, 0);
  ball->Owner().SetPosition({5, 0, 0});
  game.Run(0.1);
  EXPECT_EQ(atBox.left, 1);
  box->Owner().SetPosition({5, 0, 0});  // the other one may move as well
  game.Run(0.1);
  EXPECT_EQ(atBox.entered, 2);
  Destroy(&ball->Owner());
  EXPECT_EQ(atBox.left, 2);
  box->isTrigger = false;
  box->Owner().SetPosition({20, 0.5f, 0});
  game.Run(0.1);
  EXPECT_EQ(atBox.hit, 1);
}

TEST_F(PhysicsTest, WhoeverIsGoneAtOnceIsNotLeftBehind) {
  struct Hider : Object {
    SceneObject* object = nullptr;
    void Hide(Collider*) { object->SetActive(false); }
  };
  box->isTrigger = true;
  for (SceneObject* gone : {&ball->Owner(), &box->Owner()}) {
    ball->Owner().SetPosition({5, 0, 0});
    game.Run(0.1);
    Watcher atBox(*box), atBall(*ball);
    Hider hider;
    hider.object = gone;
    ball->TriggerEntered.Add<&Hider::Hide>(&hider);
    ball->Owner().SetPosition({1.5f, 0, 0});
    game.Run(0.1);
    EXPECT_EQ(atBall.entered, 1);
    EXPECT_EQ(atBall.left, 1);
    EXPECT_EQ(atBox.entered, 0);
    EXPECT_EQ(atBox.left, 0);
    ball->Owner().SetPosition({5, 0, 0});
    gone->SetActive(true);
  }
}

TEST(BoxCollider2D, TakesUpItsRectangleInTheWorld) {
  TestRuntime game;
  auto* box = game.Spawn<BoxCollider2D>();
  box->size = {2, 4};
  box->offset = {1, 0};
  box->Owner().SetPosition({10, 0, 0});
  box->Owner().SetLocalScale({2, 1, 1});
  EXPECT_TRUE(Same(box->WorldBounds().Min(), {10, -2, 0}));
  EXPECT_TRUE(Same(box->WorldBounds().Max(), {14, 2, 0}));
}

}  // namespace
