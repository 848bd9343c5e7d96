/*
 * Tests parameters that are computed from other parameters, and packs that hold them by label. A
 * blueprint lists entries that refer to each other by guid; Create turns them into a pack of new
 * parameters, and the pack can then hand these to the described fields of an object. The tests go
 * the same way: first single combiners, then a blueprint loaded from YAML, then the lookup into
 * fields and the log it leaves.
 */
#include "model/idlekit/ParameterPack.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "model/idlekit/ParametersBlueprint.h"
#include "tests/Ear.h"
#include "tests/TestRuntime.h"

using namespace ElbrinExtra::Idle;
using engine::Make;

namespace {

// Its fields cover the cases of a lookup: one of the general type, one that asks for the same
// label but a narrower type, one without a label, and one that is no parameter at all.
class Shop : public engine::Object {
  DESCRIBED(Shop, engine::Object)
 public:
  std::shared_ptr<AParameter> income;
  std::shared_ptr<SumParameterCombiner> costs, Rent;
  std::shared_ptr<Shop> next;
};
DESCRIBE(Shop) {
  type.Field<&Shop::income>("income").With<ParameterLookupAttribute>("Income");
  type.Field<&Shop::costs>("costs").With<ParameterLookupAttribute>("Income");
  // Without an argument the attribute looks for a parameter with the name of the field, here Rent.
  type.Field<&Shop::Rent>("Rent").With<ParameterLookupAttribute>();
  type.Field<&Shop::next>("next").With<ParameterLookupAttribute>();
}

}  // namespace

TEST(ParameterCombiner, MakesItsValueOfOthers) {
  struct Case {
    ParameterType type;
    double ofBoth, ofOne;  // of 1.5 and 2, of 2
  };
  // BoostSum adds up what exceeds 1: 1 + 0.5 + 1 = 2.5. AddOneProduct multiplies each value plus
  // 1: 2.5 * 3 = 7.5, and 3 once only the 2 is left.
  for (const auto& [type, ofBoth, ofOne] :
       {Case{ParameterType::Count, 2, 1}, Case{ParameterType::Min, 1.5, 2}, Case{ParameterType::Max, 2, 2},
        Case{ParameterType::Sum, 3.5, 2}, Case{ParameterType::Average, 1.75, 2},
        Case{ParameterType::BoostSum, 2.5, 2}, Case{ParameterType::Product, 3, 2},
        Case{ParameterType::AddOneProduct, 7.5, 3}}) {
    const auto combiner =
        std::dynamic_pointer_cast<AParameterCombiner>(ParameterTypeExt::CreateInstance(type));
    const auto first = Make<Parameter>(1.5);
    // An empty combiner is worth 0 whatever its kind, even for Product and Min.
    EXPECT_EQ(combiner->Value(), 0);
    EXPECT_TRUE(combiner->AddParam(first));
    EXPECT_TRUE(combiner->AddParam(Make<Parameter>(2)));
    EXPECT_EQ(combiner->Value(), ofBoth) << engine::EnumName(type);
    EXPECT_TRUE(combiner->RemoveParam(first));
    EXPECT_EQ(combiner->Value(), ofOne) << engine::EnumName(type);
  }
  // A number with no kind behind it gives a null pointer instead of an exception.
  EXPECT_FALSE(ParameterTypeExt::CreateInstance(ParameterType(7)));
}

TEST(ParameterCombiner, HearsOfChangesOnceAndRefusesRings) {
  const auto number = Make<Parameter>(2);
  const auto low = Make<SumParameterCombiner>(), high = Make<SumParameterCombiner>();
  EXPECT_TRUE(low->AddParam(number));
  // The same parameter is accepted only once, so it cannot count double in the sum.
  EXPECT_FALSE(low->AddParam(number));
  EXPECT_TRUE(high->AddParam(low));
  EXPECT_FALSE(high->AddParam(high));
  EXPECT_FALSE(low->AddParam(high)) << "it is made of this one";
  EXPECT_EQ(high->Value(), 2);
  Ear ear;
  high->OnValueChanged.Add<&Ear::Hear>(&ear);
  // Setting the value it already has is no change and is not announced.
  number->SetValue(2);
  EXPECT_EQ(ear.heard, 0);
  number->SetValue(5.75);
  // The change travels from number through low to high and arrives as a single event.
  EXPECT_EQ(ear.heard, 1);
  EXPECT_EQ(high->Value(), 5.75);
  // The whole number drops the fraction instead of rounding to 6.
  EXPECT_EQ(high->ValueInt(), 5);
}

TEST(ParametersBlueprint, MakesPacksThatShareNothing) {
  TestRuntime game;
  auto& content = engine::Content::Current();
  // References are guids, not labels. Income names the other two numbers, itself and x, so the
  // test also shows what becomes of a reference that cannot be used.
  ASSERT_TRUE(content.Load({{"shop", "shop.yaml", R"(!ParametersBlueprint
entries:
  - { label: Income, guid: i, type: Product, hasConstant: true, constant: 2, references: [a, b, i, x] }
  - { label: Price, guid: a, constant: 3 }
  - { guid: b, constant: 4 }
  - { label: Odd, guid: x }
)"}})) << content.Errors().front();
  auto* blueprint = content.Get<ParametersBlueprint>("shop");
  // Gives the entry Odd a type for which no parameter can be made, so the pack has to do without
  // it.
  blueprint->entries.back().type = static_cast<ParameterType>(7);
  const auto pack = blueprint->Create(), other = blueprint->Create();
  // The constant 2 times 3 times 4; the references to itself and to Odd add nothing.
  EXPECT_EQ((*pack)["Income"]->Value(), 24);
  // The entry without a label works inside Income but cannot be looked up by an empty name.
  EXPECT_FALSE((*pack)[""]);
  EXPECT_FALSE((*pack)["Odd"]);
  EXPECT_FALSE(pack->GetParam<SumParameterCombiner>("Price"));
  (*pack)["Price"]->SetValue(5);
  // 2 * 5 * 4 = 40 in this pack, while the other keeps 24 because each Create makes parameters of
  // its own.
  EXPECT_EQ((*pack)["Income"]->Value(), 40);
  EXPECT_EQ((*other)["Income"]->Value(), 24);

  EXPECT_NE(blueprint->entries[0].Duplicate(false).guid, "i");
  // Duplicate(true) keeps the guid, and the label Price now occurs twice as well; Create logs this
  // and throws instead of choosing one of the two.
  blueprint->entries.push_back(blueprint->entries[1].Duplicate(true));
  EXPECT_EQ(blueprint->entries.back().guid, "a");
  EXPECT_THROW(blueprint->Create(), std::invalid_argument);
  EXPECT_TRUE(game.HasLogged("DUPLICATE PARAMETER LABEL"));
}

TEST(ParameterPack, GivesItsParametersToMembersThatAskForThem) {
  TestRuntime game;
  ParameterPack pack;
  pack.paramDict["Income"] = Make<Parameter>(3);
  pack.paramDict["Rent"] = Make<SumParameterCombiner>();
  Shop shop, second;
  // From here on, binds and missing parameters are gathered instead of being logged at once.
  ParameterPackLookupHelper::BeginGroupLog();
  pack.ReflectToLookups(shop);
  // The first shop is served a second time, yet the summary below lists each message only once.
  pack.ReflectToLookupsMultiple<Shop>({&shop, &second});
  EXPECT_EQ(second.income, pack["Income"]);
  EXPECT_EQ(second.Rent, pack["Rent"]);
  EXPECT_FALSE(second.costs) << "a parameter of another kind";
  // A field of an unsuitable type is reported immediately, outside the group, and once despite the
  // repeated passes.
  EXPECT_EQ(game.log, std::vector<std::string>{"MemberInfo next is not of type AParameter"});
  game.log.clear();
  ParameterPackLookupHelper::EndGroupLog();
  // Ending the group also empties it, so a second call reports zero binds and zero errors.
  ParameterPackLookupHelper::EndGroupLog();
  EXPECT_EQ(
      game.log,
      (std::vector<std::string>{
          "ParameterPackLookup binds (2)\n- Reflected Income to Shop.income\n- Reflected Rent to Shop.Rent",
          "ParameterPackLookup errors (1)\n- Cant find parameter Income for Shop.costs",
          "ParameterPackLookup binds (0)", "ParameterPackLookup errors (0)"}));
}
