#include "app/world/ManualData.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineData.h"
#include "tests/app/world/TestUniverse.h"

using engine::Content;

namespace {

/// Notes who wakes it.
struct Model : engine::Asset, Corvane::Idle::IAppLifeCycle {
  std::vector<Corvane::Idle::World*> wakers;
  void Wakeup(Corvane::Idle::World* world) override { wakers.push_back(world); }
  void Begin() override {}
  void Shutdown() override {}
  void Prestige() override {}
  void BeforeRedata() override {}
  void RedataReset() override {}
  void AfterRedata() override {}
  std::string Key() const override { return "model"; }
  void SavePersistentData(Corvane::PersistentData&) override {}
  void LoadPersistentData(Corvane::PersistentData&) override {}
};

void Again(engine::Component& component) {
  component.SetEnabled(false);
  component.SetEnabled(true);
}

std::size_t Piles() {
  const auto assets = Content::Current().Assets();
  return static_cast<std::size_t>(std::count_if(
      assets.begin(), assets.end(), [](engine::Asset* one) { return dynamic_cast<StackStorageData*>(one); }));
}

}  // namespace

TEST(ManualDataSetup, GivesAViewItsDataOnce) {
  TestRuntime game;
  auto* storage = game.Spawn<CommonStorage>();
  auto* first = Content::Current().Make<StackStorageData>();
  auto* setup = game.Spawn<ManualDataSetup>([&](ManualDataSetup& one) {
    one.view = storage;
    one.data = first;
    one.dataType = "StackStorageData";
  });
  EXPECT_EQ(storage->Data(), first);
  EXPECT_EQ(Piles(), 1u) << "the data wins over its type";
  setup->data = Content::Current().Make<StackStorageData>();
  Again(*setup);
  setup->OnWorldInit();
  EXPECT_EQ(storage->Data(), first);
}

TEST(ManualDataSetup, MakesDataThatEndsWithIt) {
  TestRuntime game;
  auto* storage = game.Spawn<CommonStorage>();
  const auto make = [&](const char* type, engine::Object* view) {
    return game.Spawn<ManualDataSetup>([&](ManualDataSetup& one) {
      one.view = view;
      one.dataType = type;
    });
  };
  for (const char* type : {"", "Nothing", "CommonStorage"}) make(type, storage);
  EXPECT_EQ(storage->Data(), nullptr);
  auto* setup = make("stackstoragedata", storage);
  EXPECT_NE(storage->Data(), nullptr);
  auto* wrong = make("StackStorageData", game.Spawn<Machine>());
  Again(*wrong);
  EXPECT_EQ(Piles(), 3u) << "a view that takes none is asked again each time";
  Destroy(setup);
  Destroy(wrong);
  EXPECT_EQ(Piles(), 0u);
}

TEST(ManualDataWakeup, WakesAModelOnce) {
  TestUniverse game;
  auto* model = Content::Current().Make<Model>();
  const auto wake = [&game](engine::Asset* data) {
    return game.Spawn<ManualDataWakeup>([&](ManualDataWakeup& one) {
      one.data = data;
      one.world = game.main;
    });
  };
  Again(*wake(model));
  EXPECT_EQ(model->wakers, std::vector{game.main});
  wake(Content::Current().Make<StackStorageData>());
}
