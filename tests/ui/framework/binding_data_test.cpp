#include "ui/framework/BindingData.h"

#include <gtest/gtest.h>

#include "app/assets/AssetManager.h"
#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"
#include "ui/framework/DataProviders.h"
#include "ui/framework/PrimitiveData.h"

using namespace Corvane;
using engine::Value;

namespace binding_data_test {

struct Ear : engine::Object {
  std::vector<std::int32_t> masks;
  Value last;
  void Hear(IDataProvider&, std::int32_t mask, const Value& data) {
    masks.push_back(mask);
    last = data;
  }
};

struct Panel : engine::Component, IDataProvider {
  DESCRIBED(Panel, engine::Component, IDataProvider)
  std::vector<std::string> filters{"default", "progress"};
  const engine::Type* GetDataType() const override { return &TypeObject(); }
  Value GetData() const override { return this; }
  const std::vector<std::string>& BindingFilters() const override { return filters; }
};
DESCRIBE(Panel) {}

}  // namespace binding_data_test
using namespace binding_data_test;

TEST(DataProvider, TurnsFilterNamesIntoAMask) {
  TestRuntime game;
  auto* panel = game.Spawn<Panel>();
  const auto mask = [panel](std::initializer_list<std::string_view> names) {
    return DataProviderExtension::GetFilters(*panel, names);
  };
  EXPECT_EQ(mask({"default"}), 1);
  EXPECT_EQ(mask({"progress", "nothing of the kind"}), 2);
  EXPECT_EQ(mask({}), 0);
  panel->filters.assign(32, "");
  panel->filters.push_back("last");
  EXPECT_EQ(mask({"last"}), 1) << "the 33rd begins again";
  panel->filters = {"a", "b", "c"};
  Ear ear;
  panel->DataChanged.Add<&Ear::Hear>(&ear);
  panel->TriggerChanged("c", "a");
  panel->TriggerChanged(-1);
  EXPECT_EQ(ear.masks, (std::vector{5, -1}));
  EXPECT_EQ(ear.last.AsObject(), panel);
}

TEST(DataProvider, OfAnObjectTellsOfANewOne) {
  TestRuntime game;
  auto* provider = game.Spawn<ObjectDataProvider>();
  EXPECT_EQ(provider->GetDataType(), nullptr);
  Ear ear;
  provider->DataChanged.Add<&Ear::Hear>(&ear);
  auto* panel = game.Spawn<Panel>();
  provider->SetData(panel);
  EXPECT_EQ(ear.masks, std::vector{65535});
  EXPECT_EQ(ear.last.AsObject(), panel);
  EXPECT_EQ(provider->GetDataType(), &engine::TypeOf<Panel>());
}

TEST(BindingData, ReadsItsTextAsItsKind) {
  TestRuntime game;
  using Kind = BindingData::Kind;
  struct Case {
    Kind kind;
    const char* text;
    Value value;
  };
  for (const Case& c :
       {Case{Kind::Text, "7", "7"}, Case{Kind::Int, "7", 7}, Case{Kind::Int, "x", 0},
        Case{Kind::Float, "0.5", 0.5f}, Case{Kind::Bool, "1", true}, Case{Kind::Bool, "true", false},
        Case{Kind::Vector2, "1|2|3", glm::vec2(1, 2)}, Case{Kind::Vector3, "1|2", glm::vec3(0)},
        Case{Kind::Vector3, "1|x|3", glm::vec3(1, 0, 3)},
        Case{Kind::Vector4, "1|2|3|4", glm::vec4(1, 2, 3, 4)},
        Case{Kind::Color, "1|0|0|0.5", engine::Color{1, 0, 0, 0.5f}}, Case{Kind::AssetRef, "nowhere", {}},
        Case{static_cast<Kind>(77), "7", "7"}}) {
    BindingData data(c.text);
    data.kind = c.kind;
    EXPECT_EQ(data.Value(), c.value) << engine::EnumName(c.kind) << " " << c.text;
  }
  engine::Content::Current().Load(
      {{"AssetManager", "", "!AssetManager {groups: [!AssetGroup {entries: [{address: here}]}]}"}});
  BindingData data("here");
  data.kind = Kind::AssetRef;
  EXPECT_EQ(data.Value().AsObject(), AssetManager::Instance().Find("here"));
}

TEST(BindingData, TakesValuesOfItsKind) {
  using Kind = BindingData::Kind;
  BindingData data;
  const auto text = [&data](Kind kind, const Value& value) {
    data.kind = kind;
    data.SetValue(value);
    return data.text;
  };
  EXPECT_EQ(text(Kind::Int, 12), "12");
  Value gold;
  const SecuredDouble amount = 2500;
  engine::TypeOf<SecuredDouble>().Access()->Read(&amount, gold);
  EXPECT_EQ(text(Kind::Float, gold), "2500") << "and not 2.5k";
  EXPECT_EQ(text(Kind::Color, engine::Color{1, 0, 0.1f, 1}), "1|0|0.1|1");
  EXPECT_EQ(text(Kind::Bool, true), "1");
  EXPECT_THROW(data.SetValue(1), std::invalid_argument);
  EXPECT_EQ(text(Kind::AssetRef, "new"), "1") << "it stays";
  EXPECT_EQ(text(Kind::Text, 12), "") << "no text";
}

TEST(PrimitiveData, GivesItsNumberAsItsType) {
  PrimitiveData data{PrimitiveData::Type::Int, -2.7, {1, 2, 3, 4}};
  EXPECT_EQ(data.Value(), Value(-2));
  data.type = PrimitiveData::Type::Bool;
  EXPECT_EQ(data.Value(), Value(false));
  data.type = PrimitiveData::Type::Vector3;
  EXPECT_EQ(data.Value(), Value(glm::vec3(1, 2, 3)));
}
