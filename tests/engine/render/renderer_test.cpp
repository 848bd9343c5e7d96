/*
 * Checks what RenderWorld hands over for drawing, without a device: the calls, their instances and
 * the things that cast shadows. The fixture owns a camera and a square mesh; tests add renderers
 * with Show, collect a fresh list with See and often just Count the instances. Many tests change
 * something between two looks, since the world must follow changes to objects, meshes and
 * materials without being told.
 */
#include <gtest/gtest.h>

#include "engine/render/Camera.h"
#include "engine/render/Lights.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderWorld.h"
#include "engine/render/Shape.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

/// A camera that looks forwards from z = -10 and sees 10 m around the origin, and what it sees.
class RendererTest : public testing::Test {
 protected:
  RendererTest() {
    camera->Owner().SetPosition({0, 0, -10});
    camera->orthographic = true;
    camera->orthographicSize = 10;
    camera->farPlane = 100;
  }
  static std::shared_ptr<Mesh> NewMesh() {
    auto mesh = Make<Mesh>();
    // Copies the data, so that a test can change this mesh without touching the shared square.
    mesh->Change() = UnitSquare().Data();
    return mesh;
  }
  MeshRenderer* Show(Ref<Mesh> mesh, glm::vec3 at = {}, Ref<Material> material = nullptr) {
    auto* renderer = game.Spawn<MeshRenderer>([&](MeshRenderer& r) {
      r.SetSharedMesh(mesh);
      r.SetSharedMaterial(material);
    });
    renderer->Owner().SetPosition(at);
    return renderer;
  }
  // The list is a copy, so one taken earlier stays as it was when the scene changes. It belongs to
  // the first camera, and there must be at least one.
  DrawList See() { return RenderWorld::Current().SeeAll().cameras.front(); }
  /// How many things are drawn in all.
  int Count() {
    const DrawList list = See();
    int count = 0;
    for (const auto* draws : {&list.solid, &list.transparent}) {
      // One call can draw many instances, so the counts are added rather than the calls. Shadows
      // are not included.
      for (const DrawCall& draw : *draws) count += static_cast<int>(draw.count);
    }
    return count;
  }

  TestRuntime game;
  Camera* camera = game.Spawn<Camera>();
  std::shared_ptr<Mesh> square = NewMesh();
};

// The world x of an instance: the last column of its matrix holds the position.
float X(const Instance& instance) { return instance.rows[0].w; }

}  // namespace

TEST_F(RendererTest, DrawsAYardOfLogsInFewCalls) {
  std::vector<std::shared_ptr<Mesh>> kinds;
  for (int i = 0; i < 20; ++i) kinds.push_back(NewMesh());
  game.Spawn<Sun>()->Owner().SetEuler({50, 0, 0});
  const auto bark = Make<Material>();
  // Neighbours in this order have different meshes, so calls can be shared only if the world
  // gathers equal ones itself. 20 meshes with one material may take up to 3 calls each.
  for (std::size_t i = 0; i < 10'000; ++i) Show(kinds[i % 20], {static_cast<float>(i % 9) - 4, 0, 0}, bark);
  const DrawList list = See();
  EXPECT_LE(list.solid.size(), 60u);
  EXPECT_LE(list.shadows.size(), 60u);
  EXPECT_EQ(Count(), 10'000);
}

TEST_F(RendererTest, LeavesOutWhatTheCameraDoesNotSee) {
  MeshRenderer* renderer = Show(square);
  EXPECT_EQ(Count(), 1);
  renderer->Owner().SetPosition({0, 30, 0});
  EXPECT_EQ(Count(), 0);
  // Behind the camera, which stands at z = -10.
  renderer->Owner().SetPosition({0, 0, -20});
  EXPECT_EQ(Count(), 0);
  renderer->Owner().SetPosition({0, 0, 0});
  EXPECT_EQ(Count(), 1);
  renderer->Owner().layer = 3;
  renderer->SetSortingOrder(1);  // so that it is looked at again
  // Clears bit 3 alone, so the camera leaves out that layer and still sees the others.
  camera->layers = ~(1 << 3);
  EXPECT_EQ(Count(), 0);
}

/// The sun stands on the right, halfway up.
TEST_F(RendererTest, OnlyWhatCanBeSeenCastsShadows) {
  camera->Owner().SetPosition({0, 20, 0});
  camera->Owner().SetEuler({90, 0, 0});
  // The light slants at 45 degrees towards -x, so a thing 5 m up throws its shadow 5 m further
  // left on the ground: from x = 11 to about 6.
  game.Spawn<Sun>()->Owner().SetEuler({45, 270, 0});
  MeshRenderer* renderer = Show(square);
  const struct {
    glm::vec3 at;
    bool isSeen, casts;
  } cases[] = {{{0, 0, 0}, true, true},
               {{11, 5, 0}, false, true},    // its shadow reaches into the picture
               {{11, 0, 0}, false, false},   // ends before it
               {{-9, 5, 0}, false, false}};  // falls away from it
  for (const auto& c : cases) {
    renderer->Owner().SetPosition(c.at);
    const DrawList list = See();
    // With one thing in the scene the list holds one call or none, which compares with true or
    // false.
    EXPECT_EQ(list.solid.size(), c.isSeen) << c.at.x << ", " << c.at.y << ", " << c.at.z;
    EXPECT_EQ(list.shadows.size(), c.casts) << c.at.x << ", " << c.at.y << ", " << c.at.z;
  }
}

TEST_F(RendererTest, LargeThingsAreDrawnAfterWhatMayHideThem) {
  std::vector<std::shared_ptr<Mesh>> meshes;
  for (const float size : {5.0f, 50.0f, 1.0f, 20.0f}) {
    meshes.push_back(NewMesh());
    // The corners lie at -1 and 1, so the widths become twice these sizes: 10, 100, 2 and 40. They
    // must come out from small to large, whatever the order of spawning.
    for (glm::vec3& corner : meshes.back()->Change().positions) corner *= size;
    Show(meshes.back());
  }
  std::vector<float> widths;
  for (const DrawCall& draw : See().solid) widths.push_back(draw.mesh->GetBounds().size.x);
  EXPECT_EQ(widths, (std::vector<float>{2, 10, 40, 100}));
}

TEST_F(RendererTest, FollowsEveryChange) {
  MeshRenderer* one = Show(square);
  MeshRenderer* two = Show(square, {2, 0, 0});
  MeshRenderer* three = Show(square, {4, 0, 0});
  EXPECT_EQ(Count(), 3);
  one->Owner().SetActive(false);
  EXPECT_EQ(Count(), 2);
  three->Owner().SetPosition({5, 0, 0});
  // No step runs before the next look, so what is destroyed has to vanish at once.
  Destroy(&two->Owner());
  const DrawList list = See();
  ASSERT_EQ(list.solid.size(), 1u);
  // Of the three, one is hidden and one destroyed; the instance left must already stand at its new
  // place.
  EXPECT_EQ(X(list.instances[list.solid[0].first]), 5);

  square->Change().positions.assign(4, glm::vec3(0, 500, 0));  // far above
  EXPECT_EQ(Count(), 0);
  // The fixture lets go of the mesh while a renderer still refers to it; the next frame has to
  // cope with that.
  square = nullptr;
  game.Step(0.1f);
  EXPECT_EQ(Count(), 0);
}

TEST_F(RendererTest, WhatCannotBeShownHidesNothingElse) {
  const auto broken = Make<Shape>();
  broken->parts.emplace_back().color = "no colour";
  // The broken one comes first, so a failure that ended the collecting would also lose the square.
  Show(broken);
  Show(square);
  EXPECT_EQ(Count(), 1);
  EXPECT_TRUE(game.HasLogged("no colour"));
}

TEST_F(RendererTest, EqualMaterialsShareACallAndKeepTheirColours) {
  const auto red = Make<Material>(), green = Make<Material>();
  red->SetMainColor({1, 0, 0});
  green->SetMainColor({0, 1, 0});
  Show(square, {}, red);
  Show(square, {}, green);
  DrawList list = See();
  // The colour travels with the instance, so materials that differ in nothing else fit into one
  // call.
  ASSERT_EQ(list.solid.size(), 1u);
  EXPECT_EQ(list.instances[0].color, (Color32{255, 0, 0}));
  EXPECT_EQ(list.instances[1].color, (Color32{0, 255, 0}));
  red->SetMainColor({0, 0, 1});
  EXPECT_EQ(See().instances[0].color, (Color32{0, 0, 255}));

  Texture texture(1, 1);
  green->SetMainTexture(&texture);
  // A texture belongs to the whole call, so the two can no longer share one.
  EXPECT_EQ(See().solid.size(), 2u);
}

TEST_F(RendererTest, AnOwnMaterialAndAnOwnMeshChangeNobodyElse) {
  const auto shared = Make<Material>();
  MeshRenderer* one = Show(square, {}, shared);
  MeshRenderer* two = Show(square, {}, shared);
  one->OwnMaterial().SetMainColor({1, 0, 0});
  // Asking again gives the same material, which the renderer now uses in place of the shared one;
  // otherwise each call would lose earlier changes.
  EXPECT_EQ(&one->OwnMaterial(), one->SharedMaterial());
  EXPECT_EQ(two->SharedMaterial()->GetColor(), Color());
  one->OwnMesh().Change().positions.clear();
  EXPECT_EQ(two->SharedMesh()->Data().positions.size(), 4u);
}

TEST_F(RendererTest, ValuesOfASlotComeBeforeThoseOfTheRendererAndTheMaterial) {
  // Adds a second slot with a single triangle, so the renderer yields two instances.
  square->Change().triangles.resize(2, {0, 1, 2});
  MeshRenderer* renderer = Show(square, {}, Make<Material>());
  PropertyBlock block;
  block.SetColor(kColor, {1, 0, 0});
  renderer->SetProperties(block);
  // The block is used again for slot 1 while slot 0 must stay red, so the renderer may not depend
  // on the block after the call.
  block.SetColor(kColor, {0, 1, 0});
  renderer->SetProperties(block, 1);
  const DrawList list = See();
  ASSERT_EQ(list.instances.size(), 2u);
  EXPECT_EQ(list.instances[0].color, (Color32{255, 0, 0}));
  EXPECT_EQ(list.instances[1].color, (Color32{0, 255, 0}));
  // An empty block sets nothing for the slot, and the renderer's red shows through again.
  block.Clear();
  renderer->SetProperties(block, 1);
  EXPECT_EQ(See().instances[1].color, (Color32{255, 0, 0}));
}

TEST_F(RendererTest, TransparentThingsAreSortedByLayerThenOrderThenDistance) {
  const auto glass = Make<Material>();
  glass->SetBlending(Blending::Transparent);
  struct Case {
    float x, z;
    int layer, order;
  };
  // Each x is the place expected in the result. The layer decides first, then the order, then the
  // distance with the farthest first: z = 8 comes before z = 5, while z = 9 comes last because of
  // its layer.
  for (const Case& c : {Case{4, 9, 1, 0}, Case{2, 5, 0, 0}, Case{3, 7, 0, 1}, Case{1, 8, 0, 0}}) {
    MeshRenderer* renderer = Show(square, {c.x, 0, c.z}, glass);
    renderer->SetSortingLayer(c.layer);
    renderer->SetSortingOrder(c.order);
  }
  const DrawList list = See();
  std::vector<float> order;
  for (const DrawCall& draw : list.transparent) {
    // Neighbours may share a call, so the order is read from the instances, not from the calls.
    for (std::uint32_t i = 0; i < draw.count; ++i) order.push_back(X(list.instances[draw.first + i]));
  }
  EXPECT_EQ(order, (std::vector<float>{1, 2, 3, 4}));
}

TEST_F(RendererTest, ASpriteShowsItsPartOfTheTextureAtItsSize) {
  Texture texture(100, 50);
  Sprite sprite;
  sprite.texture = &texture;
  sprite.rect = {50, 0, 50, 50};
  sprite.pixelsPerUnit = 25;
  sprite.pivot = {0, 0};
  auto* renderer = game.Spawn<SpriteRenderer>([&](SpriteRenderer& r) { r.SetSprite(&sprite); });
  // 50 pixels at 25 per unit are 2 units, and a pivot of (0, 0) puts the lower left corner at the
  // object's position.
  EXPECT_EQ(renderer->WorldBounds(), Bounds::Between({0, 0, 0}, {2, 2, 0}));
  const DrawList list = See();
  ASSERT_EQ(list.transparent.size(), 1u);
  EXPECT_EQ(list.transparent[0].look.texture.Get(), &texture);
  // The part starts at 50 of 100 pixels, and 0.5 is 32768 in 16 bits; a y of 0 adds nothing above
  // them.
  EXPECT_EQ(list.instances[list.transparent[0].first].textureOffset, 32768u);  // half, and none
}

TEST_F(RendererTest, ALineTurnsItsFlatSideToTheCamera) {
  auto* line = game.Spawn<LineRenderer>([](LineRenderer& l) {
    l.points = {{0, 0, 0}, {4, 0, 0}};
    l.width = 2;
    l.widthAlong = {1, 0.5f};
  });
  const DrawList list = See();
  ASSERT_EQ(list.transparent.size(), 1u);
  // The camera looks along z, so the width spreads in y. The bounds follow the wide start, 2 * 1,
  // and not the end, which is half as wide.
  EXPECT_EQ(list.transparent[0].mesh->GetBounds(), Bounds::Between({0, -1, 0}, {4, 1, 0}));
  line->points.pop_back();
  // A single point makes no line, so nothing is drawn.
  EXPECT_EQ(Count(), 0);
}

TEST_F(RendererTest, BonesBendAMesh) {
  SceneObject* bone = Spawn("bone");
  MeshData& data = square->Change();
  data.boneWeights.resize(4);
  data.boneWeights[2] = {{0}, {1}};  // the upper right corner
  // Taken before the bone moves, as the mesh bends by the difference between this pose and the
  // present one; taken later, the corner would stay where it was.
  data.bindPoses = {bone->WorldToLocal()};
  auto* renderer = game.Spawn<SkinnedMeshRenderer>([&](SkinnedMeshRenderer& r) {
    r.SetSharedMesh(square);
    r.bones = {bone};
  });
  bone->SetPosition({3, 0, 0});
  const DrawList list = See();
  ASSERT_EQ(list.solid.size(), 1u);
  // The corner (1, 1) follows its bone by 3, while the next one has no weights and stays.
  EXPECT_EQ(list.solid[0].mesh->Data().positions[2], glm::vec3(4, 1, 0));
  EXPECT_EQ(list.solid[0].mesh->Data().positions[3], glm::vec3(1, -1, 0));
  EXPECT_EQ(renderer->WorldBounds().Max().x, 4);
  // The bent corners go into a mesh of the renderer's own, so the shared one keeps its shape.
  EXPECT_EQ(square->GetBounds().Max().x, 1);
}
