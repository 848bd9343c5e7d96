#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/ATreeSpecies.h"
#include "factory/logistics/BundlePackageData.h"
#include "factory/logistics/PackageDataFactory.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/StackStorageData.h"
#include "tests/TestRuntime.h"

using Corvane::PersistentData;

class Pine : public ATreeSpecies {
  DESCRIBED(Pine, ATreeSpecies)

 public:
  SecuredDouble LogValue() const override { return 1; }
  std::string Key() const override { return "Pine"; }
  std::vector<Corvane::Idle::Upgradable*> Upgradables() const override { return {}; }
  Corvane::Idle::Parameters* ParameterSet() const override { return nullptr; }
};
DESCRIBE(Pine) {}

namespace {

std::shared_ptr<PackageData> MakePackage(double value, float volume = 1) {
  auto package = engine::Make<PackageData>();
  package->SetBaseValue(value);
  package->SetVolumeCost(volume);
  package->SetViewType(&engine::TypeOf<Board>());
  return package;
}

}  // namespace

TEST(PackageData, IsCopiedWithAllThatASaveKeeps) {
  TestRuntime game;
  auto* pine = engine::Content::Current().Make<Pine>([](Pine& one) { one.guid = "pine"; });
  const auto board = MakePackage(3, 0.5f);
  board->SetMultiplier(4);
  board->SetTreeSpecies(pine);
  const auto atWork = PackageDataFactory::CloneAsProgress(*board);
  EXPECT_EQ(atWork->Progress(), 0);
  atWork->SetProgress(0.7f);
  EXPECT_FLOAT_EQ(PackageDataFactory::CloneAsProgress(*atWork)->Progress(), 0.7f);
  const auto copy = PackageDataFactory::CloneAsStatic(*atWork);
  EXPECT_EQ(copy->Value(), 12);
  EXPECT_EQ(copy->VolumeCost(), 0.5f);
  EXPECT_EQ(copy->ViewType(), &engine::TypeOf<Board>());
  EXPECT_EQ(copy->TreeSpecies(), pine);
}

TEST(PackageData, TakesDefaultsForWhatASaveLacksOrHasWrong) {
  TestRuntime game;
  PersistentData data;
  EXPECT_EQ(PackageDataFactory::Create(data), nullptr);
  data.Set("typeID", "Elephant");
  EXPECT_EQ(PackageDataFactory::Create(data), nullptr);
  data.Set("typeID", "PackageData");
  data.Set("multiplier", SecuredDouble(0.5));
  data.Set("baseValue", SecuredDouble(NAN));
  data.Set("volumeCost", -3.0f);
  const auto package = PackageDataFactory::Create(data);
  EXPECT_EQ(package->Multiplier(), 1);
  EXPECT_EQ(package->BaseValue(), 1);
  EXPECT_EQ(package->VolumeCost(), 0);
  EXPECT_EQ(package->ViewType(), nullptr);
}

TEST(BundlePackageData, IsWorthWhatItHoldsAndRemembersItAfterItsEnd) {
  TestRuntime game;
  const auto bundle = engine::Make<BundlePackageData>();
  EXPECT_EQ(bundle->Value(), 0);
  const auto board = MakePackage(2);
  bundle->SetPackages({board, MakePackage(3)});
  EXPECT_EQ(bundle->Value(), 5);
  bundle->DisposeData();
  EXPECT_FALSE(bundle->IsAlive());
  EXPECT_FALSE(board->IsAlive());
  PersistentData data;
  bundle->SavePersistentData(data);
  EXPECT_EQ(PackageDataFactory::Create(data)->Value(), 5);
}

TEST(BundlePackageData, HoldsOnlyAFewOthersInsideEachOther) {
  TestRuntime game;
  std::shared_ptr<APackageData> package = MakePackage(1);
  for (int i = 0; i < 50; ++i) {
    const auto bundle = engine::Make<BundlePackageData>();
    bundle->SetPackages({package});
    package = bundle;
  }
  PersistentData data;
  package->SavePersistentData(data);
  EXPECT_EQ(PackageDataFactory::Create(data)->Value(), 0);
}

TEST(StackStorageData, GivesTheLastOneFirst) {
  TestRuntime game;
  auto* storage = engine::Content::Current().Make<StackStorageData>();
  const auto a = MakePackage(1, 0.5f), b = MakePackage(2, 0.5f), c = MakePackage(3, 0.5f);
  for (const auto& package : {a, b, c}) storage->Push(package);
  EXPECT_EQ(storage->Packages(), (PackageDatas{c, b, a}));
  EXPECT_EQ(storage->Count(), 1.5f);
  EXPECT_EQ(storage->GetCategoryValue(1), 3);
  PersistentData data;
  storage->SavePersistentData(data);
  EXPECT_EQ(storage->Pop(), c);
  storage->LoadPersistentData(data);
  EXPECT_EQ(storage->Peek()->BaseValue(), 3);
  EXPECT_TRUE(a->IsAlive()) << "loading ends nothing";
  storage->Clear();
  EXPECT_EQ(storage->Pop(), nullptr);
  EXPECT_EQ(storage->Count(), 0);
  EXPECT_EQ(storage->Capacity(), 10);
  storage->SetDynamicCapacity(0);
  EXPECT_EQ(storage->Capacity(), 0);
  storage->SetDynamicCapacity(-0.5f);
  EXPECT_EQ(storage->Capacity(), 10);
}
