/*
 * Tests an eye that casts a fan of rays over a cone and bakes a mesh from the places where they
 * end. The eye stands at (5, 1, 0) and looks along z; boxes on layer 3 stop its rays, and boxes on
 * layer 4 are what it looks for. Look casts and bakes anew on each call and returns the lines of
 * that cast, so a setting changed between two calls shows in the second.
 */
#include "utility/meshes/LOSCaster.h"

#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "tests/utility/meshes/Facing.h"

using namespace engine;
using namespace ElbrinExtra::LineOfSight;

namespace {

struct Sight : testing::Test {
  Sight() {
    caster = game.Spawn<LOSCaster>("eye");
    caster->Owner().SetPosition({5, 1, 0});
    caster->obstructionMask = 1 << 3;
    caster->targetMask = 1 << 4;
  }
  void PlaceBox(int layer, glm::vec3 at, glm::vec3 size) {
    SceneObject* box = Spawn("box");
    box->layer = layer;
    box->SetPosition(at);
    box->Add<BoxCollider>()->SetSize(size);
  }
  const std::vector<LOSLine>& Look() {
    // The direction is 3 long, yet free rays end 8 away: its length does not set the reach.
    caster->CastAndBake({5, 1, 0}, kForward * 3.0f, kUp);
    return caster->lastCastData().lines;
  }
  TestRuntime game;
  LOSCaster* caster;
};

}  // namespace

TEST_F(Sight, SpreadsRaysOverTheCone) {
  const float angles[]{-15, -9, -3, 3, 9, 15};
  ASSERT_EQ(Look().size(), 6u);
  for (std::size_t i = 0; i < 6; ++i) EXPECT_NEAR(Look()[i].angle, angles[i], 1e-4f);
  EXPECT_LT(Look()[0].farEnd.x, 5);
  caster->coneDistanceReduction = 0.25f;
  EXPECT_EQ(Look().size(), 6u);
  // The near distance is the reach less the reduced share, 8 * (1 - 0.25) = 6. The share is held
  // between 0 and 1, so 2 gives 0 and -1 gives 8.
  EXPECT_FLOAT_EQ(Look()[0].nearDistance, 6);
  EXPECT_FLOAT_EQ(caster->mesh()->Data().texCoords[1].back().y, 0.75f);
  caster->coneDistanceReduction = 2;
  EXPECT_FLOAT_EQ(Look()[0].nearDistance, 0);
  caster->coneDistanceReduction = -1;
  EXPECT_FLOAT_EQ(Look()[0].nearDistance, 8);
  caster->arcLengthPerRay = 0;
  ASSERT_EQ(Look().size(), 1u);
  EXPECT_TRUE(Near(Look()[0].farEnd, {5, 1, 8}));
}

TEST_F(Sight, EndsAtObstructions) {
  PlaceBox(3, {4, 1, 4}, {2, 2, 1});   // before the left half
  PlaceBox(4, {5, 1, 6}, {10, 2, 1});  // a target behind it
  // At z = 3.5 the leftmost ray is at x = 5 - 3.5 * tan(15°) = 4.06, within the first box, which
  // spans 3 to 5. The rightmost passes it at 5.94 and meets the target, which does not shorten it.
  const auto& lines = Look();
  EXPECT_TRUE(lines[0].isHitObstruct);
  EXPECT_FALSE(lines[0].isHitTarget);
  EXPECT_NEAR(lines[0].nearEnd.z, 3.5f, 1e-4f);
  EXPECT_FALSE(lines[5].isHitObstruct);
  EXPECT_TRUE(lines[5].isHitTarget);
  EXPECT_EQ(lines[5].nearEnd, lines[5].farEnd);
}

TEST_F(Sight, IsAMeshThatFacesUp) {
  for (const MeshType type : {MeshType::Fan, MeshType::Quads}) {
    caster->meshType = type;
    Look();
    const MeshData& data = caster->mesh()->Data();
    // Six rays enclose five triangles of 8 * 8 * sin(6°) / 2 each. A fan has one corner in the eye
    // and one per ray, quads have two per ray.
    EXPECT_NEAR(CheckFaces(data), 5 * 32 * std::sin(glm::radians(6.0f)), 1e-3f);
    EXPECT_EQ(data.positions.size(), type == MeshType::Fan ? 7u : 12u);
    EXPECT_EQ(data.triangles[0].size(), type == MeshType::Fan ? 15u : 30u);
    EXPECT_TRUE(Near(data.positions[0], {0, 0, 0})) << "in the space of the eye";
  }
}

TEST_F(Sight, IsShownInOnePicture) {
  caster->Render();
  Look();
  caster->Render();
  const auto* view = caster->Owner().GetInChildren<MeshRenderer>();
  ASSERT_TRUE(view);
  EXPECT_TRUE(view->IsActiveAndEnabled());
  // No Render comes before this step, so the view goes dark again.
  game.Step(0.1f);
  EXPECT_FALSE(view->IsActiveAndEnabled());
}

TEST_F(Sight, CanBeTried) {
  auto* debug = caster->Owner().Add<LOSEditorDebug>();
  debug->isOn = true;
  game.Step(0.1f);
  EXPECT_FALSE(caster->mesh());
  debug->inGame = true;
  game.Step(0.1f);
  ASSERT_TRUE(caster->mesh());
  EXPECT_TRUE(Near(caster->lastCastData().position, {5, 2.35f, 0}));
}
