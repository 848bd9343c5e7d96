#include <gtest/gtest.h>

#include <map>

#include "engine/canvas/Dropdown.h"
#include "engine/platform/OpenLink.h"
#include "engine/reflect/Describe.h"
#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "ui/framework/AuthoredValueTriggers.h"
#include "ui/framework/BindingData.h"
#include "ui/framework/BindingTools.h"
#include "ui/framework/CollectionExtensions.h"
#include "ui/framework/CommonExtensions.h"
#include "ui/framework/ComponentExtensions.h"
#include "ui/framework/Dropdowns.h"
#include "ui/framework/ResourcesUtils.h"
#include "ui/framework/UrlRunner.h"
#include "ui/framework/ValueOperator.h"

using namespace Corvane;
using engine::Rect;

TEST(CommonExtensions, CutTextsAndRectangles) {
  using namespace CommonExtensions;
  EXPECT_EQ(MaxLength("äbcdef", 3), "äbc");
  EXPECT_EQ(MaxLengthInversed("abcdéf", 3), "déf");
  EXPECT_EQ(MaxLength("ab", 3) + MaxLengthInversed("ab", 3), "abab");
  const Rect rect{0, 0, 100, 20};
  EXPECT_EQ(HSplit(rect, 0.25f), (std::pair<Rect, Rect>{{0, 0, 25, 20}, {25, 0, 75, 20}}));
  EXPECT_EQ(VSplit(rect, 0.25f), (std::pair<Rect, Rect>{{0, 0, 100, 5}, {0, 5, 100, 15}}));
  EXPECT_EQ(HSplit(rect, 4)[3], (Rect{75, 0, 25, 20}));
  EXPECT_EQ(VSplit(rect, 4)[1], (Rect{0, 5, 100, 5}));
  EXPECT_EQ(Indented(rect, 2), (Rect{30, 0, 70, 20}));
  EXPECT_EQ(Extended(rect, 1, 2, 3, 4), (Rect{-4, -1, 106, 24}));
  TestCanvas game;
  const engine::RectTransform& shown = game.AddRect({10, 20}, {40, 60});
  const auto corners = shown.WorldCorners();
  EXPECT_TRUE(Near(MiddleTop(shown), (corners[1] + corners[2]) * 0.5f, 0.01f));
  EXPECT_TRUE(Near(MiddleBottom(shown), (corners[0] + corners[3]) * 0.5f, 0.01f));
}

namespace extensions_test {

struct Crate : engine::Object {
  DESCRIBED(Crate, engine::Object)
  std::int32_t logs = 0;
  std::vector<std::shared_ptr<Crate>> inside;
  engine::Ref<engine::SceneObject> owner;
};
DESCRIBE(Crate) {
  type.Field<&Crate::logs>("logs");
  type.Field<&Crate::inside>("inside");
  type.Field<&Crate::owner>("owner");
}

struct CrateView : LifeCycleView<Crate> {
  DESCRIBED(CrateView, LifeCycleView<Crate>)
};
DESCRIBE(CrateView) {}

}  // namespace extensions_test
using extensions_test::Crate;
using extensions_test::CrateView;

TEST(CommonExtensions, DeepCloneCopiesWhatAnObjectOwns) {
  TestRuntime game;
  Crate crate;
  crate.owner = engine::Spawn("yard");
  crate.inside.push_back(engine::Make<Crate>());
  crate.inside[0]->logs = 3;
  const std::shared_ptr<Crate> clone = CommonExtensions::DeepClone(crate);
  EXPECT_EQ(clone->owner, crate.owner);
  ASSERT_EQ(clone->inside.size(), 1u);
  EXPECT_NE(clone->inside[0], crate.inside[0]);
  EXPECT_EQ(clone->inside[0]->logs, 3);
  EXPECT_EQ(CommonExtensions::DeepClone(ValueOperator{ValueOperator::Operator::Less, 4})->value, 4);
}

TEST(ComponentExtensions, FindWhatIsMadeFromATemplate) {
  TestRuntime game;
  engine::SceneObject* above = engine::Spawn("above");
  engine::SceneObject* object = engine::Spawn("view", above);
  object->Add<UrlRunner>();
  auto* view = object->Add<CrateView>();
  EXPECT_EQ(ComponentExtensions::LifeCycleViewComponent(*object), view);
  EXPECT_EQ(ComponentExtensions::LifeCycleViewComponent(*above), nullptr);
  EXPECT_EQ(ComponentExtensions::GetGenericComponentsInChildren<LifeCycleView>(*above, false).size(), 1u);
  using ElbrinExtra::ReflectionUtils::GetTypeWithGenericArgs;
  EXPECT_TRUE(GetTypeWithGenericArgs(engine::See(*view).type)->IsMadeFrom<LifeCycleView>());
  EXPECT_EQ(GetTypeWithGenericArgs(&engine::TypeOf<UrlRunner>()), nullptr);
}

TEST(ComponentTool, CollectsOneMemberOfAllComponentsOfAType) {
  TestRuntime game;
  auto* tool = game.Spawn<ComponentTool>([](ComponentTool& t) { t.distinctValues = true; });
  tool->Find();
  EXPECT_TRUE(game.HasLogged("No reference selected"));
  for (const char* url : {"a", "b", "a"}) tool->Owner().Add<UrlRunner>([&](UrlRunner& u) { u.url = url; });
  tool->reference.target = tool->Owner().Get<UrlRunner>();
  tool->reference.path = {"url"};
  tool->Find();
  EXPECT_EQ(tool->components.size(), 3u);
  EXPECT_EQ(tool->values, (std::vector<engine::Value>{"a", "b"}));
}

TEST(CollectionExtensions, LookUpAndCompare) {
  using namespace CollectionExtensions;
  const std::vector list{3, 5, 8};
  EXPECT_EQ(TryGet(list, 3) + TryGet(list, -1) + TryGet(list, 1), 5);
  EXPECT_EQ(TryGet(list, [](int x) { return x > 3; }), 5);
  EXPECT_EQ(TryGet(list, [](int x) { return x > 8; }), std::nullopt);
  EXPECT_TRUE(OrderEquals(list, AsEnumerable(3, {5, 8})));
  EXPECT_FALSE(OrderEquals(list, AsEnumerable(5, {3, 8})));
  std::map<std::string, int> root{{"a", 1}};
  Append(Add(root, {{"a", 2}, {"b", 3}}), "c", 4);
  EXPECT_EQ(root, (std::map<std::string, int>{{"a", 2}, {"b", 3}, {"c", 4}}));
  int sum = 0;
  ForEach(list, [&](int x, int index) { sum += x * index; });
  EXPECT_EQ(sum, 21);
}

TEST(ResourcesUtils, FindsAssetsInAndOutsideOfFolders) {
  TestRuntime game;
  constexpr const char* kAsset = "!ScriptableValueTrigger {}";
  engine::Content::Current().Load({{"levels", "levels", kAsset}, {"shop/levels", "shop/levels", kAsset}});
  const auto load = [](const char* folder, const char* name) {
    return ResourcesUtils::LoadOrCreate<ScriptableValueTrigger>(folder, name);
  };
  EXPECT_TRUE(load("", "levels"));
  EXPECT_TRUE(load("shop", "levels"));
  EXPECT_NE(load("", "levels"), load("shop", "levels"));
  EXPECT_FALSE(load("shop", "stars"));
}

TEST(UrlRunner, OpensItsPage) {
  TestRuntime game;
  std::string opened;
  engine::SetLinkOpener([&](const std::string& address) {
    opened = address;
    return true;
  });
  auto* runner = game.Spawn<UrlRunner>([](UrlRunner& one) { one.url = "https://timbrex.example/help"; });
  runner->Run();
  EXPECT_EQ(opened, runner->url);
  runner->url = "file:///etc/passwd";
  runner->Run();
  EXPECT_EQ(opened, "https://timbrex.example/help");
  engine::SetLinkOpener({});
}

TEST(EnumPropertyDropdown, OffersTheNamesOfAnEnumeration) {
  TestCanvas game;
  auto* dropdown = game.Spawn<engine::Dropdown>();
  auto* filler =
      game.Spawn<EnumPropertyDropdown>([&](EnumPropertyDropdown& one) { one.dropdown = dropdown; });
  const engine::Type& type = engine::TypeOf<BindingData>();
  filler->SetUp(nullptr, type.Find("kind"));
  filler->SetUp();
  EXPECT_EQ(dropdown->Options().size(), 10u);
  EXPECT_EQ(dropdown->Options().front(), "Text");
  EXPECT_THROW(filler->SetUp(nullptr, type.Find("text")), std::invalid_argument);
  EXPECT_EQ(dropdown->Options().size(), 10u);
}
