#include "utility/presentation/ObjectBounds.h"

#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderWorld.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/ComponentHelper.h"
#include "utility/presentation/ObjectSearch.h"
#include "utility/presentation/ObjectTools.h"
#include "utility/presentation/OtherBounds.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

/// Squares of 2 x 2 m that stand about.
class ObjectBoundsTest : public testing::Test {
 protected:
  SceneObject* Square(glm::vec3 at, SceneObject* parent = nullptr) {
    SceneObject* object = Spawn("square", parent);
    object->SetPosition(at);
    object->Add<MeshRenderer>([](MeshRenderer& r) { r.SetSharedMesh(const_cast<Mesh*>(&UnitSquare())); });
    return object;
  }
  TestRuntime game;
};

}  // namespace

TEST_F(ObjectBoundsTest, CountsEnabledRenderersAndAllOnRequest) {
  SceneObject* root = Square({10, 0, 0});
  SceneObject* hidden = Square({20, 0, 0}, root);
  hidden->SetActive(false);
  Square({14, 0, 0}, root)->Get<MeshRenderer>()->SetEnabled(false);
  Spawn("smoke", root)->Add<ParticleSystem>();
  EXPECT_EQ(ObjectUtils::GetRendererBounds(*root, false), Bounds::Between({9, -1, 0}, {11, 1, 0}));
  EXPECT_EQ(ObjectUtils::GetRendererBounds(*root, true), Bounds::Between({9, -1, 0}, {21, 1, 0}));
  EXPECT_EQ(ObjectUtils::GetRendererBounds(*Spawn("empty"), true), Bounds());
}

TEST_F(ObjectBoundsTest, ObjectsWithoutRenderersTakeNoPart) {
  const std::vector<SceneObject*> objects{Spawn("empty"), Square({10, 0, 0}), nullptr, Square({20, 0, 0})};
  EXPECT_EQ(ObjectUtils::GetBounds<Renderer>(objects, false), Bounds::Between({9, -1, 0}, {21, 1, 0}));
}

TEST_F(ObjectBoundsTest, ListsActiveObjectsOfTheScenes) {
  SceneObject* root = Square({0, 0, 0});
  Square({0, 0, 0}, root)->SetActive(false);
  const auto found = ObjectUtils::GetObjectsOfType<Renderer>(true);
  ASSERT_EQ(found.size(), 1u);
  EXPECT_EQ(found[0].second, "scene");
  EXPECT_TRUE(ObjectUtils::GetObjectsOfType<Renderer>(false, true).empty());
}

TEST_F(ObjectBoundsTest, LocalMeshBoundsDoNotDependOnWhereTheObjectIs) {
  SceneObject* root = Square({0, 0, 0});
  SceneObject* part = Square({3, 0, 0}, root);
  part->SetLocalScale({2, 1, 1});
  root->SetPose({7, 8, 9}, FromEuler({0, 90, 0}));
  const Bounds bounds = ObjectUtils::GetAccurateLocalMeshBounds(*root, false);
  EXPECT_TRUE(Near(bounds.Min(), {-1, -1, 0}));
  EXPECT_TRUE(Near(bounds.Max(), {5, 1, 0}));
}

TEST_F(ObjectBoundsTest, ObjectsAreLaidOutInRowsAroundTheirParent) {
  SceneObject* parent = Spawn("parent");
  parent->SetPosition({100, 50, 0});
  std::vector<SceneObject*> objects;
  for (int i = 0; i < 3; ++i) objects.push_back(Square({static_cast<float>(i * 7), 3, 0}, parent));
  ObjectUtils::DistributeObjects(objects, *parent, {1, 2}, 100);
  for (int i = 0; i < 3; ++i) {
    EXPECT_TRUE(Near(objects[static_cast<std::size_t>(i)]->Position(), {97 + i * 3, 50, 0}));
  }
  ObjectUtils::DistributeObjects(objects, *parent, {1, 2}, 6);  // two in a row
  EXPECT_TRUE(Near(objects[1]->Position(), {101.5f, 48, 0}));
  EXPECT_TRUE(Near(objects[2]->Position(), {98.5f, 52, 0}));
}

TEST_F(ObjectBoundsTest, AuthoringAidsReachInactiveChildren) {
  SceneObject* root = Square({0, 0, 0});
  SceneObject* hidden = Square({1, 0, 0}, root);
  hidden->SetActive(false);
  auto* tools = root->Add<ObjectTools>();
  tools->Apply();
  EXPECT_FALSE(hidden->Get<Renderer>()->CastsShadows());

  auto* helper = root->Add<ComponentHelper>();
  helper->subs.resize(3);
  helper->subs[0].typeName = "MeshRenderer";
  helper->subs[1].typeName = "Renderer";
  helper->subs[1].includeInactive = true;
  helper->Find();
  EXPECT_EQ(helper->subs[0].children.size(), 1u);
  EXPECT_EQ(helper->subs[1].children.size(), 2u);
  helper->subs[0].typeName = "NoSuchType";
  EXPECT_THROW(helper->Find(), std::runtime_error);
}
