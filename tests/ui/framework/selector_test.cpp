#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"
#include "ui/framework/KeyedValues.h"
#include "ui/framework/Property.h"
#include "ui/framework/PropertySelector.h"
#include "ui/framework/ScriptableTraversal.h"

using namespace Corvane;

namespace selector_test {

struct Species : engine::Asset {
  DESCRIBED(Species, engine::Asset)
  engine::Ref<Species> next, other;
  std::vector<engine::Ref<engine::Asset>> more;
  Species* Best() const { return next.Get(); }
  Species* Worst() const { return other.Get(); }
  engine::Asset* Any() const { return next.Get(); }
  std::int32_t Count() const { return static_cast<std::int32_t>(more.size()); }
};
DESCRIBE(Species) {
  type.Field<&Species::next>("next");
  type.Field<&Species::other>("other");
  type.Field<&Species::more>("more");
  type.Property<&Species::Best>("Best").With<PropertyIdentifierAttribute>();
  type.Property<&Species::Worst>("Worst").With<PropertyIdentifierAttribute>("Last");
  type.Property<&Species::Any>("Any");
  type.Property<&Species::Count>("Count");
}

struct SpeciesSelector : PropertySelector<Species, Species> {
  Species* container = nullptr;
  Species* Value() const override { return ValueIn(container); }
};

}  // namespace selector_test
using namespace selector_test;

TEST(PropertySelector, FindsAMarkedPropertyByItsIdentifier) {
  TestRuntime game;
  Species first, second, third;
  first.next = &second;
  first.other = &third;
  SpeciesSelector selector;
  selector.container = &first;
  EXPECT_EQ(SpeciesSelector::Identifiers(), (std::vector<std::string>{"Best", "Last"}));
  selector.name = "Worst";
  EXPECT_EQ(selector.Value(), nullptr);
  EXPECT_TRUE(game.HasLogged("Property Worst not found in selector_test.Species"));
  selector.name = "Last";
  EXPECT_EQ(selector.Value(), &third);
}

TEST(Property, IsOneThatCanHoldTheValue) {
  EXPECT_EQ((Property<Species, Species>::Properties()), (std::vector<std::string>{"Best", "Worst", "Any"}));
  EXPECT_EQ((Property<Species, engine::Asset>::Properties()), (std::vector<std::string>{"Any"}));
}

TEST(KeyedValues, AnswerNumbersBeforeTexts) {
  TestRuntime game;
  engine::Content::Current().Load({{"values", "values", R"(!CommonKeyedValues
doubleValues: [[speed, 0.2], [speed2, 0.21], [depth, -1.5]]
stringValues: [[speed, fast], [name, oak]]
)"}});
  ASSERT_EQ(engine::Content::Current().Errors(), std::vector<std::string>());
  KeyedValueSelector selector{engine::Content::Current().Find("values"), "speed"};
  EXPECT_EQ(selector.Provider()->Keys(),
            (std::vector<std::string>{"speed", "speed2", "depth", "speed", "name"}));
  EXPECT_EQ(selector.DoubleValue(), 0.2);
  EXPECT_FALSE(selector.BoolValue());
  EXPECT_THROW(selector.StringValue(), std::invalid_argument);
  selector.key = "speed2";
  EXPECT_TRUE(selector.BoolValue());
  selector.key = "depth";
  EXPECT_EQ(selector.IntValue(), -1);
  selector.key = "name";
  EXPECT_EQ(selector.StringValue(), "oak");
  selector.key = "width";
  EXPECT_THROW(selector.Value(), std::invalid_argument);
  selector.provider = nullptr;
  EXPECT_TRUE(selector.Value().IsNothing());
}

TEST(ScriptableTraversal, VisitsEachAssetOnceChildrenFirst) {
  TestRuntime game;
  Species root, b, c, d;
  root.next = root.other = &b;
  root.more = {&c, nullptr};
  b.next = &root;
  b.other = &d;
  const ScriptableTraversal<Species> all(root);
  EXPECT_EQ(all.Objects(), (std::vector{&b, &c, &root, &d}));
  int visited = 0;
  all.Traverse([&visited](Species*) { ++visited; });
  EXPECT_EQ(visited, 4);
  EXPECT_TRUE(game.HasLogged("Traversing 4 selector_test.Species"));
}
