#include "ui/framework/DataBinder.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "engine/reflect/WiredEvent.h"
#include "model/values/SecuredDouble.h"
#include "tests/TestRuntime.h"
#include "ui/framework/DataProviders.h"
#include "ui/framework/Localizer.h"

using namespace Corvane;
using engine::Value;

namespace data_binder_test {

struct BoundMill : engine::Object {
  DESCRIBED(BoundMill, engine::Object)
  std::string name = "saw";
  SecuredDouble gold = 1234;
};
DESCRIBE(BoundMill) {
  type.Field<&BoundMill::name>("name");
  type.Field<&BoundMill::gold>("gold");
}

struct MillPanel : engine::Component, IDataProvider {
  DESCRIBED(MillPanel, engine::Component, IDataProvider)
  std::shared_ptr<BoundMill> mill = engine::Make<BoundMill>();
  std::shared_ptr<BoundMill> Data() const { return mill; }
  const engine::Type* GetDataType() const override { return &TypeObject(); }
  Value GetData() const override { return this; }
};
DESCRIBE(MillPanel) { type.Property<&MillPanel::Data>("Data"); }

struct Sign : engine::Component {
  DESCRIBED(Sign, engine::Component)
  std::string text = "?";
  std::vector<std::string> lines;
  Value any;
  void Write(const std::string& line) { lines.push_back(line); }
  void Refuse(const std::string& line) { throw std::invalid_argument(line); }
  void Twice() {}
  void Twice(int) {}
};
DESCRIBE(Sign) {
  type.Field<&Sign::text>("text");
  type.Field<&Sign::any>("any").Runtime();
  type.Method<&Sign::Write>("Write");
  type.Method<&Sign::Refuse>("Refuse");
  type.Method<static_cast<void (Sign::*)()>(&Sign::Twice)>("Twice");
  type.Method<static_cast<void (Sign::*)(int)>(&Sign::Twice)>("Twice");
}

struct Scene {
  MillPanel* view;
  Sign* sign;
  DataBinder* binder;

  Scene(TestRuntime& game, std::vector<std::string> paths, const char* member,
        DataConverter::Type type = DataConverter::Type::None, bool bindOnEnable = false)
      : view(game.Spawn<MillPanel>()), sign(game.Spawn<Sign>()), binder(game.Spawn<DataBinder>([&](auto& b) {
          b.provider = view;
          b.bindOnEnable = bindOnEnable;
          b.targets.push_back({paths, {sign, member}, {type}, {}});
        })) {}
};

}  // namespace data_binder_test
using namespace data_binder_test;

TEST(DataBinder, GoesOnWhenATargetFails) {
  TestRuntime game;
  auto* view = game.Spawn<MillPanel>();
  auto* sign = game.Spawn<Sign>();
  game.Spawn<DataBinder>([&](DataBinder& binder) {
    binder.provider = view;
    for (const char* member : {"Refuse", "Write"}) {
      binder.targets.push_back({{"Data", "name"}, {sign, member}, {}, {}});
    }
  });
  view->TriggerChanged(1);
  EXPECT_EQ(sign->lines, std::vector<std::string>{"saw"});
  EXPECT_TRUE(game.HasLogged("A binding failed: saw"));
}

TEST(DataBinder, FollowsOnlyItsBitsAndOnlyWhileEnabled) {
  TestRuntime game;
  Scene scene(game, {"Data", "name"}, "text");
  scene.view->TriggerChanged(2);
  EXPECT_EQ(scene.sign->text, "?");
  scene.view->TriggerChanged(3);
  EXPECT_EQ(scene.sign->text, "saw");
  scene.binder->SetEnabled(false);
  scene.view->mill->name = "drill";
  scene.view->TriggerChanged(-1);
  EXPECT_EQ(scene.sign->text, "saw");
  EXPECT_FALSE(scene.view->DataChanged.HasListeners());
  scene.binder->bindOnEnable = true;
  scene.binder->SetEnabled(true);
  EXPECT_EQ(scene.sign->text, "drill");
}

TEST(DataBinder, CallsAMethodWithTheConvertedValue) {
  TestRuntime game;
  Scene scene(game, {"Data", "gold"}, "Write", DataConverter::Type::String, true);
  scene.view->mill->gold = 5;
  scene.binder->Bind();
  EXPECT_EQ(scene.sign->lines, (std::vector<std::string>{"1.234k", "5"}));
}

TEST(DataBinder, KeepsWhatItKnowsOfAWrongPath) {
  TestRuntime game;
  Scene scene(game, {"Data", "owner"}, "any", DataConverter::Type::None, true);
  EXPECT_EQ(scene.sign->any.AsObject(), scene.view->mill.get());
  scene.binder->SetEnabled(false);
  scene.binder->SetEnabled(true);
  EXPECT_EQ(game.log,
            std::vector<std::string>{"[Corvane.DataBinder+WrapperChain] Invalid member owner of type "
                                     "data_binder_test.BoundMill (Data.owner)"});
  game.log.clear();
  Scene silent(game, {"Data"}, "nothing", DataConverter::Type::None, true);
  EXPECT_TRUE(game.log.empty()) << "a target that is not there takes nothing";
  Scene twice(game, {"Data"}, "Twice", DataConverter::Type::None, true);
  EXPECT_TRUE(game.HasLogged("data_binder_test.Sign / Twice / "));
}

TEST(DataBinder, EndsAPathAtTheFirstNothing) {
  TestRuntime game;
  Scene scene(game, {"Data", "name"}, "text", DataConverter::Type::String);
  scene.view->mill = nullptr;
  scene.view->TriggerChanged(1);
  EXPECT_EQ(scene.sign->text, "");
}

TEST(DataBinder, ReadsStaticMembersWithoutAnObject) {
  TestRuntime game;
  auto* sign = game.Spawn<Sign>();
  auto* provider = game.Spawn<QualitySettingDataProvider>();
  game.Spawn<DataBinder>([&](DataBinder& binder) {
    binder.provider = provider;
    binder.bindOnEnable = true;
    binder.targets.push_back({{"Samples"}, {sign, "text"}, {DataConverter::Type::String}, {}});
  });
  EXPECT_EQ(sign->text, "1");
}

TEST(DataConverter, TurnsEachKindIntoEachOther) {
  TestRuntime game;
  using Type = DataConverter::Type;
  const auto object = engine::Make<BoundMill>();
  struct Case {
    Type type;
    Value from, to;
  };
  const Case cases[] = {
      {Type::None, 3, 3},
      {Type::Int, "12", 12},
      {Type::Int, "wood", 7},
      {Type::Int, 2.0, 2},
      {Type::Int, 3.5, 7},
      {Type::Int, {}, 7},
      {Type::Long, 5, std::int64_t{5}},
      {Type::Float, "0.5", 0.5f},
      {Type::Double, 2.5, 2.5},
      {Type::Double, Value(), 7.0},
      {Type::Bool, 0, false},
      {Type::Bool, 5, true},
      {Type::Bool, 0.5, false},
      {Type::Bool, 1.5, true},
      {Type::Bool, "0", false},
      {Type::Bool, "wood", true},
      {Type::Bool, object, true},
      {Type::Bool, {}, false},
      {Type::NotBool, 5, false},
      {Type::NotBool, {}, true},
      {Type::String, 3, "x3"},
      {Type::CapitalizedString, 3, "x3"},
      {Type::UpperCaseString, "saw", "XSAW"},
      {Type::LowerCaseString, "SAW", "xsaw"},
  };
  for (const Case& c : cases) {
    const DataConverter converter{c.type, "x{0}", 7};
    EXPECT_EQ(converter.Convert(c.from), c.to) << engine::EnumName(c.type) << " " << c.from.ToString();
  }
}

TEST(DataConverter, TakesABigNumberByItsValueAndNotByItsText) {
  Value gold;
  const SecuredDouble amount = 2500, none = 0;
  engine::TypeOf<SecuredDouble>().Access()->Read(&amount, gold);
  EXPECT_EQ(gold.ToString("0.#"), "2.5k");
  EXPECT_EQ((DataConverter{DataConverter::Type::Double}.Convert(gold)), Value(2500.0));
  EXPECT_EQ((DataConverter{DataConverter::Type::Int}.Convert(gold)), Value(2500));
  EXPECT_EQ((DataConverter{DataConverter::Type::Bool}.Convert(gold)), Value(true));
  engine::TypeOf<SecuredDouble>().Access()->Read(&none, gold);
  EXPECT_EQ((DataConverter{DataConverter::Type::Bool}.Convert(gold)), Value(false));
}

TEST(DataBinder, WritesAgainInANewLanguage) {
  TestRuntime game;
  engine::Content::Current().Load(
      {{"localization/localizer", "localizer.yaml", "!Localizer { resources: [!ref english, !ref german] }"},
       {"english", "english.yaml", "!LocaleResource { language: English }"},
       {"german", "german.yaml", "!LocaleResource { language: German }"}});
  Localizer& localizer = *Localizer::Instance();
  localizer.SetLanguage(SystemLanguage::English);
  Scene scene(game, {"Data", "name"}, "text"), empty(game, {"Data", "name"}, "text");
  scene.view->TriggerChanged(1);
  scene.view->mill->name = "S\u00e4ge";
  localizer.SetLanguage(SystemLanguage::German);
  EXPECT_EQ(scene.sign->text, "S\u00e4ge");
  EXPECT_EQ(empty.sign->text, "?") << "it has not shown anything yet";
  scene.binder->SetEnabled(false);
  scene.view->mill->name = "saw";
  localizer.SetLanguage(SystemLanguage::English);
  scene.binder->SetEnabled(true);
  EXPECT_EQ(scene.sign->text, "saw") << "it was hidden meanwhile";
}
