#include "utility/lights/VolumeLights.h"

#include <gtest/gtest.h>

#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Device.h"
#include "engine/render/Lights.h"
#include "engine/render/RenderWorld.h"
#include "engine/render/Shape.h"
#include "engine/render/VolumeTexture.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/lights/VolLightShapes.h"
#include "utility/lights/VolumeLightRenderer.h"

using namespace engine;
using namespace ElbrinExtra;

TEST(VolLights, AreBrightInsideAndSoftAtTheirRims) {
  TestRuntime game;
  auto* box = game.Spawn<VolLightBox>([](VolLightBox& b) {
    b.localBounds = {{0, 0, 0}, {4, 4, 4}};
    b.softness = 0.5f;
  });
  auto* ball = game.Spawn<VolLightCapsule>([](VolLightCapsule& c) { c.length = 0; });
  auto* capsule = game.Spawn<VolLightCapsule>([](VolLightCapsule& c) {
    c.length = 4;
    c.softness = 0;
  });
  auto* cone = game.Spawn<VolLightCone>([](VolLightCone& c) {
    c.angle = 45;
    c.softness = 0;
  });
  auto* ending = game.Spawn<VolLightCone>([](VolLightCone& c) {
    c.angle = 45;
    c.softness = 0.5f;
    c.softAtEnd = true;
  });
  Shape cube;  // from -1 to 1
  cube.parts.emplace_back().box.emplace().size = glm::vec3(2);
  cube.parts.back().at = {0, -1, 0};
  cube.parts.back().color = "#FFFFFF";
  auto* solid = game.Spawn<VolLightMesh>([&cube](VolLightMesh& m) {
    m.mesh = &cube;
    m.softness = 0.5f;
  });
  auto* empty = game.Spawn<VolLightMesh>();
  const struct {
    const AVolLight* light;
    glm::vec3 at;
    float value;
  } cases[] = {
      {box, {0, 0, 0}, 1},
      {box, {1.75f, 0, 0}, 0.25f},
      {box, {2.1f, 0, 0}, 0},
      {ball, {0, 0.99f, 0}, 0.3184f},
      {ball, {0, 0, 0}, 1},
      {ball, {0, 0, 1.01f}, 0},
      {capsule, {2.9f, 0, 0}, 1},
      {capsule, {3.1f, 0, 0}, 0},
      {capsule, {0, 0.9f, 0}, 1},
      {cone, {1.4f, 1, 0}, 1},
      {cone, {1.6f, 1, 0}, 0},
      {cone, {0, -0.1f, 0}, 0},
      {cone, {0, 2.1f, 0}, 0},
      {ending, {0, 1.75f, 0}, 0.25f},
      {ending, {0, 1, 0}, 1},
      {solid, {0.9f, 0, 0}, 1},
      {solid, {0, 1.125f, 0}, 0.75f},
      {solid, {0, 0, -1.6f}, 0},
      {empty, {0, 0, 0}, 0},
  };
  for (const auto& [light, at, value] : cases)
    EXPECT_NEAR(light->GetValue(at), value, 1e-3f) << at.x << " " << at.y;
  EXPECT_TRUE(Near(capsule->GetLocalBounds().size, {6, 2, 2}));
  EXPECT_TRUE(Near(cone->GetLocalBounds().Max(), {2.5f, 2, 2.5f}));

  box->Owner().SetPosition({10, 0, 0});
  box->Owner().SetLocalScale({2, 1, 1});
  EXPECT_EQ(box->GetValue({13, 0, 0}), 1);
  EXPECT_TRUE(Near(box->GetWorldBounds().size, {8, 4, 4}));
}

TEST(VolumeLights, FillsAMapWithTheSumOfAllLights) {
  TestRuntime game;
  auto* lights = game.Spawn<VolumeLights>([](VolumeLights& l) { l.voxelSize = {1, 1, 0}; });
  std::shared_ptr<VolumeTexture> map;
  std::vector<int> told;
  const auto tell = [&told](int index, float) { told.push_back(index); };
  lights->Bake(map, {}, tell);
  EXPECT_EQ(map->Cells(), std::vector<std::uint8_t>{0});
  EXPECT_EQ(told, std::vector{0});

  const auto add = [&](glm::vec3 middle) {
    SceneObject* object = Spawn("light", &lights->Owner());
    object->SetPosition(middle);
    object->Add<VolLightBox>([](VolLightBox& b) {
      b.localBounds = {{0, 0, 0}, {2, 2, 2}};
      b.softness = 0;
    });
  };
  add({0, 0, 0});
  add({4, 0, 0});
  const Bounds box = lights->Bake(map);
  EXPECT_TRUE(Near(box.size, {6, 2, 2}));
  EXPECT_EQ(map->Size(), glm::ivec3(6, 2, 1));  // an edge of 0 gives one voxel, not endless ones
  const std::vector<std::uint8_t> row{255, 255, 0, 0, 255, 255};
  EXPECT_EQ(std::vector(map->Cells().begin(), map->Cells().begin() + 6), row);

  // Only what lies in the box is worked out anew, in the same texture.
  const VolumeTexture* before = map.get();
  map->Change().assign(12, 9);
  told.clear();
  lights->Bake(map, Bounds{{4.5f, 0, 0}, {0.9f, 9, 9}}, tell);
  EXPECT_EQ(map.get(), before);
  EXPECT_EQ(map->At(5, 1, 0), 255);
  EXPECT_EQ(map->At(4, 1, 0), 9);
  EXPECT_EQ(told.back(), 2);
}

TEST(VolumeLights, PassesOverEmptyAirWhereThereIsMuch) {
  TestRuntime game;
  auto* lights = game.Spawn<VolumeLights>([](VolumeLights& l) { l.voxelSize = glm::vec3(1); });
  for (const float x : {0.0f, 99.0f}) {
    SceneObject* object = Spawn("light", &lights->Owner());
    object->SetPosition({x, 0, 0});
    object->Add<VolLightBox>([](VolLightBox& b) { b.localBounds = {{0, 0, 0}, {1, 1, 1000}}; });
  }
  std::shared_ptr<VolumeTexture> map;
  int worked = 0;
  lights->Bake(map, {}, [&worked](int, float) { ++worked; });
  EXPECT_EQ(map->Cells().size(), 100000u);
  EXPECT_EQ(worked, 2000 + 1);
}

TEST(VolumeLightRenderer, WorksOutItsMapWhenItIsFirstSeenAndGoesOutWithItsLamp) {
  TestRuntime game;
  VolumeLightData data;
  auto* lamp = game.Spawn<Lamp>([](Lamp& l) { l.halo = 0; });
  SceneObject* beam = Spawn("beam", &lamp->Owner());
  auto* lights = beam->Add<VolumeLights>([&data](VolumeLights& l) { l.targetData = &data; });
  Spawn("cone", beam)->Add<VolLightCone>();
  beam->Add<VolumeLightRenderer>([lights](VolumeLightRenderer& r) { r.lights = lights; });
  auto* camera = game.Spawn<Camera>();
  camera->Owner().SetPosition({0, 0, 50});
  const auto seen = [] { return RenderWorld::Current().SeeAll().cameras[0].transparent.size(); };
  EXPECT_EQ(seen(), 0u);
  EXPECT_FALSE(data.lightsMap);
  camera->Owner().SetPosition({0, 0, -10});
  EXPECT_EQ(seen(), 1u);
  ASSERT_TRUE(data.lightsMap);
  EXPECT_TRUE(Near(glm::vec3(data.intermediateTransformation * glm::vec4(0.5f, 1, 0.5f, 1)), {0, 2, 0}));
  lamp->strength = 0;
  EXPECT_EQ(seen(), 0u);
}
