#include <gtest/gtest.h>

#include "model/values/ResourceAmount.h"
#include "services/persistence/PersistentDataHelper.h"

using namespace Corvane;

namespace {

enum class Colour : std::int32_t { Red = 1, Blue = 5 };

struct Model : IDataPersistent {
  std::string key = "model";
  std::vector<std::string> saved;  // under these names
  int level = 0, loads = 0;

  std::string Key() const override { return key; }
  void SavePersistentData(PersistentData& data) override {
    for (const std::string& name : saved) data.Set(name, level);
  }
  void LoadPersistentData(PersistentData& data) override {
    ++loads;
    level = data.Get<int>("level", -1);
  }
};

template <class T> T Convert(PersistentValue value) {
  PersistentData data;
  data.Set("x", std::move(value));
  return data.Get<T>("x");
}

}  // namespace

TEST(PersistentData, ConvertsPlainValuesAmongEachOther) {
  EXPECT_EQ(Convert<int>(3.5), 4);
  EXPECT_EQ(Convert<int>(2.5f), 2);
  EXPECT_EQ(Convert<int>(true), 1);
  EXPECT_EQ(Convert<int>(Colour::Blue), 5);
  EXPECT_EQ(Convert<int>(" 12 "), 12);
  EXPECT_EQ(Convert<std::int64_t>(-7), -7);
  EXPECT_EQ(Convert<Colour>(5), Colour::Blue);
  EXPECT_EQ(static_cast<int>(Convert<Colour>(9.0)), 9);
  EXPECT_EQ(Convert<float>(1e300), std::numeric_limits<float>::infinity());
  EXPECT_EQ(Convert<double>("1.5"), 1.5);
  EXPECT_TRUE(Convert<bool>(0.1));
  EXPECT_TRUE(Convert<bool>(" True "));
  EXPECT_FALSE(Convert<bool>(0));
  EXPECT_EQ(Convert<std::string>(1.5), "1.5");
  EXPECT_EQ(Convert<std::string>(false), "False");
  EXPECT_EQ(Convert<std::string>(PersistentValue()), "");
  EXPECT_EQ(Convert<SecuredDouble>(SecuredDouble(2)).Value(), 2);
}

TEST(PersistentData, ThrowsForValuesThatDoNotConvert) {
  EXPECT_THROW(Convert<int>(std::int64_t{1} << 31), OverflowError);
  EXPECT_THROW(Convert<int>(2147483647.5), OverflowError);
  EXPECT_THROW(Convert<std::int64_t>(9223372036854775808.0), OverflowError);
  EXPECT_THROW(Convert<std::int64_t>(std::nan("")), OverflowError);
  EXPECT_THROW(Convert<int>("many"), UnreadableTextError);
  EXPECT_THROW(Convert<bool>("1"), UnreadableTextError);
  EXPECT_THROW(Convert<bool>("t rue"), UnreadableTextError);
  EXPECT_THROW(Convert<SecuredDouble>(2.0), InvalidCastError);
  EXPECT_THROW(Convert<double>(SecuredDouble(2)), InvalidCastError);
  EXPECT_THROW(Convert<int>(PersistentValue()), InvalidCastError);
  PersistentData data;
  data.Set("child", std::make_shared<PersistentData>());
  EXPECT_THROW(data.Get<PersistentDataList>("child"), InvalidCastError);
  EXPECT_EQ(data.Get<int>("missing", 7), 7);
}

TEST(PersistentData, HandsOutItsChildrenThemselves) {
  PersistentData data;
  const auto child = data.GetOrCreate<PersistentData>("child");
  child->Set("a", 1);
  EXPECT_EQ(data.Get<PersistentData>("child"), child);
  data.Remove("child");
  EXPECT_EQ(child->Get<int>("a"), 1) << "a model may go on with the node that it has";
}

TEST(PersistentData, StoresModelsIntoOldOrNewNodes) {
  PersistentData data;
  Model model;
  model.saved = {"level", "old"};
  data.Store(model);
  data.Store("other", model);
  data.Store(model, /*root=*/true);
  model.saved = {"level"};
  model.level = 2;
  data.Store(model);
  data.Store("other", model);
  EXPECT_TRUE(data.Get<PersistentData>("model")->ContainsKey("old"));
  EXPECT_FALSE(data.Get<PersistentData>("other")->ContainsKey("old"));
  EXPECT_EQ(data.Get<int>("level"), 0);

  model.level = 0;
  data.Load(model);
  EXPECT_EQ(model.level, 2);
  model.key = "missing";
  data.Load(model);
  data.Load("absent", model);
  EXPECT_EQ(model.loads, 1);
  data.Load(model, /*root=*/true);
  EXPECT_EQ(model.loads, 2);
}

TEST(PersistentData, ClearsAllButTheShapeOfTheTree) {
  PersistentData data;
  data.Set("a", 1);
  const auto b = data.GetOrCreate<PersistentData>("b");
  b->Set("c", 2);
  b->GetOrCreate<PersistentData>("d");
  data.Set("e", std::make_shared<PersistentDataList>());
  data.ClearMaintainChildren();
  EXPECT_EQ(data.Count(), 1u);
  EXPECT_EQ(b->Count(), 1u);
  EXPECT_EQ(b->Get<PersistentData>("d")->Count(), 0u);
}

TEST(PersistentDataHelper, PairsModelsWithNodesAsFarAsBothGo) {
  PersistentData data;
  std::vector<Model> models(3);
  for (int i = 0; i < 3; ++i) {
    models[i].saved = {"level"};
    models[i].level = i + 1;
  }
  PersistentDataHelper::SaveList(data, "list", models);

  for (const std::size_t count : {2u, 3u, 5u}) {
    std::vector<std::shared_ptr<Model>> loaded;
    for (std::size_t i = 0; i < count; ++i) loaded.push_back(std::make_shared<Model>());
    PersistentDataHelper::LoadList(data, "list", loaded);
    for (std::size_t i = 0; i < count; ++i) EXPECT_EQ(loaded[i]->level, i < 3 ? static_cast<int>(i) + 1 : 0);
  }
  int sum = 0;
  PersistentDataHelper::LoadList(data, "list",
                                 [&sum](PersistentData& node) { sum += node.Get<int>("level"); });
  PersistentDataHelper::LoadList(data, "missing", [&sum](PersistentData&) { sum = -1; });
  EXPECT_EQ(sum, 6);
  EXPECT_THROW(PersistentDataHelper::SaveList(data, "gap", std::vector<Model*>{nullptr}),
               std::invalid_argument);
}

TEST(PersistentDataHelper, KeepsAmountsOfResources) {
  PersistentData data;
  std::vector<ResourceAmount> amounts{{ResourceType::Paint, 2.5}, {ResourceType::Nail, 1}};
  const auto saved = amounts;
  PersistentDataHelper::SaveResourceList(data, "stock", amounts);
  const auto node = data.Get<PersistentData>("stock");
  node->Set("1", 4);
  node->Set("two", 4.0);
  node->Set("2x", 4.0);
  EXPECT_TRUE(PersistentDataHelper::LoadResourceList(data, "stock", amounts));
  EXPECT_EQ(amounts, saved);

  PersistentDataHelper::SaveResourceList(data, "nothing", {});
  EXPECT_TRUE(PersistentDataHelper::LoadResourceList(data, "nothing", amounts));
  EXPECT_TRUE(amounts.empty());
  EXPECT_FALSE(PersistentDataHelper::LoadResourceList(data, "missing", amounts));
}
