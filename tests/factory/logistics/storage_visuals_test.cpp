#include <gtest/gtest.h>

#include "engine/render/MeshRenderer.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/logistics/StoragePushLocation.h"
#include "factory/logistics/StorageRuler.h"
#include "factory/logistics/StorageShadow.h"
#include "factory/logistics/StrappedStorage.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

/// Two goods in a row, each half a metre wide and 2 long.
struct Pile : testing::Test {
  Pile() {
    mesh->Change().positions = {{-0.25f, 0, -1}, {0.25f, 0.5f, 1}};
    data->capacity = 10;
    storage = game.Spawn<CommonStorage>([](CommonStorage& one) {
      one.boxStackBaseCount = 2;
      one.packageSize = {0.5f, 0.5f};
    });
    storage->Owner().SetPosition({3, 0, 0});
    storage->Setup(data.get());
  }
  IPackage& Push(float flight = 0) {
    SceneObject* object = Spawn("log");
    object->Add<MeshRenderer>()->SetSharedMesh(mesh);
    auto* log = object->Add<::Log>();
    log->Setup(Make<PackageData>());
    storage->Push(*log);
    storage->Sort();
    if (flight > 0) {
      const StoragePushLocation place(storage->Owner(), LocationData(*object), true);
      object->SetPosition({20, 0, 0});
      place.CommonJump(*log, 1, flight);
    }
    return *log;
  }
  TestRuntime game;
  std::shared_ptr<Mesh> mesh = Make<Mesh>();
  std::shared_ptr<StackStorageData> data = Make<StackStorageData>();
  CommonStorage* storage;
};

}  // namespace

TEST_F(Pile, HasAShadowAsLargeAsItsLowestLayer) {
  SceneObject *object = Spawn("shadow", &storage->Owner()), *quad = Spawn("quad", object);
  object->SetLocalPosition({});
  auto* shadow = object->Add<StorageShadow>([&](StorageShadow& one) {
    one.quadShadow = quad;
    one.scale = 1;
  });
  shadow->Setup(*storage);
  EXPECT_EQ(quad->LocalScale(), glm::vec3(0));
  Push();
  game.Step(0.1f);
  const float x = quad->Position().x;
  EXPECT_TRUE(Near(quad->LocalScale(), {0.5f, 0.5f, 2}));
  Push(/*flight=*/1);
  game.Run(0.5);
  EXPECT_FLOAT_EQ(quad->Position().x, x) << "it does not reach for what flies in";
  game.Run(1);
  EXPECT_TRUE(Near(quad->LocalScale(), {1, 0.5f, 2}));
  Push();
  game.Step(0.1f);
  EXPECT_TRUE(Near(quad->LocalScale(), {1, 0.5f, 2}));
  storage->Clear();
  game.Step(0.1f);
  EXPECT_EQ(quad->LocalScale(), glm::vec3(0));
}

TEST_F(Pile, IsMeasuredAsHighAsItWillBe) {
  SceneObject* marker = Spawn("marker", &storage->Owner());
  auto* ruler = Spawn("ruler", &storage->Owner())->Add<StorageRuler>([&](StorageRuler& one) {
    one.positioner = marker;
  });
  EXPECT_NEAR(ruler->Height(), 9.725f, 1e-4f);
  EXPECT_NEAR(marker->LocalPosition().y, 9.725f, 1e-4f);
  data->capacity = 20;
  Push();
  EXPECT_GT(marker->LocalPosition().y, 15);
}

TEST_F(Pile, IsStrappedPackByPack) {
  const Ref<SceneObject> first = Spawn("first", nullptr, false), second = Spawn("second", nullptr, false);
  auto* boards = game.Spawn<StrappedStorage>([&](StrappedStorage& one) {
    one.boxStackBaseCount = one.packCount = 2;
    one.packs = {first, second};
  });
  for (const auto& pack : boards->packs) pack->SetParent(&boards->Owner());
  second->SetLocalPosition({5, 0, 0});
  boards->Setup(data.get());
  storage = boards;
  const auto strapped = [&] {
    game.Step(0.1f);
    return std::pair(first->ActiveSelf(), second->ActiveSelf());
  };
  Push();
  EXPECT_EQ(strapped(), std::pair(false, false));
  Push();
  EXPECT_EQ(strapped(), std::pair(true, false));
  EXPECT_GT(Push().Transform().Position().x, 4) << "it begins the next one";
  Push(/*flight=*/1);
  EXPECT_EQ(strapped(), std::pair(true, false));
  game.Run(1.5);
  EXPECT_EQ(strapped(), std::pair(true, true));
  EXPECT_GT(Push().Transform().Position().x, 4) << "what is too much lies in the last one";
  for (int i = 0; i < 2; ++i) storage->Pop()->DoDestroy();
  EXPECT_EQ(strapped(), std::pair(true, false));
}
