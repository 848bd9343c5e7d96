#include "utility/runtime/ReflectionUtils.h"

#include <gtest/gtest.h>

#include "engine/reflect/WiredEvent.h"
#include "model/values/FieldType.h"
#include "model/values/SecuredInt.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/EventLists.h"
#include "utility/runtime/FieldFinder.h"
#include "utility/runtime/FieldSelector.h"
#include "utility/runtime/GUIDAttribute.h"
#include "utility/runtime/MemberLists.h"
#include "utility/runtime/MemberTexts.h"
#include "utility/runtime/NamedAttribute.h"

using namespace ElbrinExtra::ReflectionUtils;
using engine::TypeOf;
using engine::Value;

namespace {

template <class T> class ViewOf : public engine::Object {
  DESCRIBED_TEMPLATE(ViewOf, engine::Object) {}
};

class Trunk : public ViewOf<std::string> {
  DESCRIBED(Trunk, ViewOf<std::string>)
 public:
  std::int32_t rings = 7, hidden = 1;
  engine::Ref<Trunk> next;
  std::vector<engine::Ref<Trunk>> others;
};

class Branch : public Trunk {
  DESCRIBED(Branch, Trunk)
 public:
  static std::string kOak, kElm;
  std::string color = "green";
  std::int32_t Leaves() const { return leaves; }
  void SetLeaves(std::int32_t count) { leaves = count; }
  std::int32_t Half() const { return leaves / 2; }
  std::int32_t Grow(std::int32_t by) { return leaves += by; }
  std::int32_t leaves = 10;
};
std::string Branch::kOak = "oak", Branch::kElm = "elm";

DESCRIBE(Trunk) {
  type.Field<&Trunk::rings>("rings").With<FieldIdentifierAttribute>();
  type.Field<&Trunk::hidden>("hidden").AsPrivate();
  type.Field<&Trunk::next>("next").With<FieldIdentifierAttribute>("the one behind");
  type.Field<&Trunk::others>("others");
}
DESCRIBE(Branch) {
  type.Static<&Branch::kOak>("kOak");
  type.Static<&Branch::kElm>("kElm");
  type.Field<&Branch::color>("color");
  type.Property<&Branch::Leaves, &Branch::SetLeaves>("Leaves").With<CFKeyAttribute>("leaf_count");
  type.Property<&Branch::Half>("Half");
  type.Method<&Branch::Grow>("Grow");
}

class Bud : public engine::Object {
  DESCRIBED(Bud, engine::Object)
 public:
  engine::WiredEvent<> onOpened;
  std::int32_t petals = 5;
};
class Blossom : public Bud {
  DESCRIBED(Blossom, Bud)
 public:
  engine::WiredEvent<std::string, float> onWilted;
};
DESCRIBE(Bud) {
  type.Field<&Bud::onOpened>("onOpened").AsPrivate();
  type.Field<&Bud::petals>("petals");
}
DESCRIBE(Blossom) { type.Field<&Blossom::onWilted>("onWilted"); }

std::string Names(const Members& members) {
  std::string names;
  for (const auto& member : members) names += std::string(member->name) + " ";
  return names;
}

}  // namespace

TEST(MemberLists, HoldPrivateMembersOfBasesOnlyWhenAsked) {
  const auto* branch = &TypeOf<Branch>();
  EXPECT_EQ(Names(GetAllFields(branch, CommonFlags, true)), "rings hidden next others color ");
  EXPECT_EQ(Names(GetAllFields(branch, CommonFlags, false)), "color rings next others ");
  EXPECT_EQ(Names(GetAllFields(branch, AllFlags, false)), "kOak kElm color ");
  EXPECT_EQ(Names(GetAllMPFs(branch, CommonFlags | 2, false)), "color Leaves Half Grow ");
  EXPECT_EQ(Names(GetAllFields(nullptr, CommonFlags, true)), "");
  EXPECT_EQ(&GetAllFields_Cached(branch, CommonFlags, true), &GetAllFields_Cached(branch, CommonFlags, true));
  EXPECT_NE(&GetAllFields_Cached(branch, CommonFlags, true),
            &GetAllFields_Cached(branch, CommonFlags, false));
}

TEST(EventLists, HoldWhatFilesCanWire) {
  const auto* blossom = &TypeOf<Blossom>();
  EXPECT_EQ(Names(GetAllEvents(blossom, CommonFlags, true)), "onOpened onWilted ");
  EXPECT_EQ(Names(GetAllEvents(blossom, CommonFlags, false)), "onWilted ");
  const Members& kept = GetAllEvents_Cached(blossom, CommonFlags, true);
  EXPECT_EQ(&CachedEventInfos().at({blossom, CommonFlags, true}), &kept);
}

TEST(MemberLists, FollowAPathByTheDeclaredTypes) {
  const auto* branch = &TypeOf<Branch>();
  const auto path = GetDeepMemberInfos(branch, {"next", "next", "rings"}, CommonFlags, false);
  ASSERT_EQ(path.size(), 3u);
  EXPECT_STREQ(path[2]->name, "rings");
  for (const auto& member : GetDeepMemberInfos(branch, {"Next", "rings"}, CommonFlags, false)) {
    EXPECT_FALSE(member);
  }
  EXPECT_FALSE(GetDeepMemberInfos(branch, {"next", "color"}, CommonFlags, false)[1]) << "a Trunk has none";
}

TEST(MemberLists, ReadAndWriteEveryKindOfMember) {
  Branch branch;
  const auto member = [](std::string_view name) {
    return GetMembers(&TypeOf<Branch>(), name, AllFlags, true)[0];
  };
  EXPECT_EQ(GetMemberInfoValue(member("rings"), &branch), Value(7));
  EXPECT_EQ(GetMemberInfoValue(member("Half"), &branch), Value(5));
  EXPECT_EQ(GetMemberInfoValue(member("kOak"), {}), Value("oak"));
  EXPECT_EQ(GetMemberInfoValue(member("Grow"), &branch), Value()) << "it needs an argument";
  EXPECT_EQ(branch.leaves, 10);

  SetMemberInfoValue(member("Grow"), &branch, 2);
  SetMemberInfoValue(member("Half"), &branch, 1);  // has no setter
  EXPECT_EQ(branch.leaves, 12);
  SetMemberInfoValue(member("Leaves"), &branch, 3);
  EXPECT_EQ(branch.leaves, 3);
  EXPECT_THROW(SetMemberInfoValue(member("rings"), &branch, "many"), std::invalid_argument);

  EXPECT_TRUE(CanMemberInfoSetWithType(member("Grow"), TypeOf<std::int32_t>()));
  EXPECT_FALSE(CanMemberInfoSetWithType(member("Grow"), TypeOf<std::string>()));
  EXPECT_TRUE(CanMemberInfoSetWithType(member("next"), TypeOf<Branch>()));
}

TEST(MemberLists, KnowWhatTurnsIntoWhat) {
  EXPECT_TRUE(HasImplicitConversion(TypeOf<SecuredInt>(), TypeOf<std::int32_t>()));
  EXPECT_TRUE(HasImplicitConversion(TypeOf<std::int32_t>(), TypeOf<SecuredInt>()));
  EXPECT_FALSE(HasImplicitConversion(TypeOf<SecuredInt>(), TypeOf<std::string>()));
}

TEST(ReflectionUtils, ReachMembersOfAnObjectByName) {
  Branch branch;
  ReflectionUtils::SetFieldValue(&branch, "color", "red");
  EXPECT_EQ(ReflectionUtils::GetFieldValue(&branch, "color"), Value("red"));
  EXPECT_THROW(ReflectionUtils::GetFieldValue(&branch, "colour"), std::invalid_argument);
  const Value two[] = {Value(2)};
  EXPECT_EQ(ReflectionUtils::CallMethod(&branch, "Grow", two), Value(12));

  EXPECT_EQ(ReflectionUtils::GetFieldOrPropertyValue(&branch, "leaves"), Value(12));
  EXPECT_EQ(ReflectionUtils::GetFieldOrPropertyValue(&branch, "Color"), Value())
      << "the case of fields counts";
  EXPECT_EQ(ReflectionUtils::GetFieldOrPropertyValue({}, "color"), Value());
  branch.others = {nullptr, &branch};
  EXPECT_EQ(ReflectionUtils::GetFieldOrPropertyValue(&branch, "others", 1), Value(&branch));
}

TEST(ReflectionUtils, FindMembersByTheirTypesAndAttributes) {
  using namespace ReflectionUtils;
  using Names = std::vector<std::string>;
  const auto& branch = TypeOf<Branch>();
  const auto& number = TypeOf<std::int32_t>();
  EXPECT_EQ(GetInstanceMembers(branch, number, true, true, true), (Names{"rings", "Leaves"}));
  EXPECT_EQ(GetInstanceFields(branch, branch, true, false), Names{"next"}) << "it can hold a Branch";
  EXPECT_EQ(GetInstanceFields(branch, branch, true, true), Names{});
  EXPECT_EQ(GetInstanceMethodsWithParameter(branch, number, true), Names{"Grow"});
  EXPECT_EQ(GetStaticStringFieldValues(branch), (Names{"oak", "elm"}));

  const auto keys = GetInstanceAttributedProperties<CFKeyAttribute>(branch);
  ASSERT_EQ(keys.size(), 1u);
  EXPECT_EQ(keys[0].second->name, "leaf_count");
  Branch one, two;
  one.next = &two;
  one.others = {&one, nullptr};
  EXPECT_EQ(GetSerializedFields<Trunk>(one), (std::vector<Trunk*>{&two, &one}));
}

TEST(ReflectionUtils, ReportsTextsThatStandTwiceInAClass) {
  TestRuntime game;
  Branch::kElm = "oak";
  EXPECT_TRUE(ReflectionUtils::GetStaticStringFieldValues(TypeOf<Branch>()).empty());
  Branch::kElm = "elm";
  EXPECT_TRUE(game.HasLogged("Duplicate Keys  oak"));
}

TEST(MemberTexts, TellWhatATypeHas) {
  using namespace ReflectionUtils;
  using Texts = std::vector<std::string>;
  const auto& branch = TypeOf<Branch>();
  EXPECT_EQ(Methods(branch), Texts{"int Grow(int)"});
  EXPECT_EQ(Properties(branch), (Texts{"Leaves (int, setter=True)", "Half (int, setter=False)"}));
  EXPECT_EQ(Fields(branch)[0], "kOak (text, static=True, public=True)");
  EXPECT_EQ((GetInstanceFields<engine::Object, Trunk>(false, true)), Texts{"next"});
  EXPECT_EQ((GetInstanceFields<engine::Object, Trunk>(false, false)), Texts());

  const auto text = [](const auto& of) {
    return ElbrinExtra::ReflectionUtils::GetParamsAndReturnString(of, false);
  };
  EXPECT_EQ(text(*GetMembers(&branch, "Grow", AllFlags, true)[0].member), "<int> - int");
  EXPECT_EQ(text(Blossom().onWilted), "<text,float>");
  EXPECT_EQ(text(std::function<bool(std::string)>()), "<text> - bool");
  EXPECT_EQ(text(std::function<void()>()), "");
  EXPECT_EQ(text(&TypeOf<engine::Component>()), "");
}

TEST(ReflectionUtils, KnowFromWhichTemplateAClassIsMade) {
  EXPECT_EQ(ReflectionUtils::GetGenericArgument<ViewOf>(TypeOf<Branch>()), &TypeOf<std::string>());
  EXPECT_FALSE(ReflectionUtils::IsOfGenericType<ViewOf>(TypeOf<engine::Component>()));
}

TEST(ReflectionUtils, ListTheTypesOfTheGame) {
  const auto derived = ReflectionUtils::GetDerived(TypeOf<Trunk>(), false);
  EXPECT_EQ(derived, (std::vector<const engine::Type*>{&TypeOf<Branch>(), &TypeOf<Trunk>()}));
  EXPECT_EQ(ReflectionUtils::GetType("Branch"), &TypeOf<Branch>());
  EXPECT_EQ(ElbrinExtra::TypeUtils::GetType("Component"), nullptr) << "that is not its whole name";

  const auto& parts = ElbrinExtra::TypeUtils::GetAllAssemblies();
  ASSERT_EQ(parts.size(), 2u);
  EXPECT_EQ(std::ranges::count(parts[0].types, &TypeOf<engine::Component>()), 1);
  EXPECT_EQ(std::ranges::count(parts[1].types, &TypeOf<Branch>()), 1);
  EXPECT_EQ(ElbrinExtra::TypeUtils::GetAllTypes().size(), engine::Type::All().size());
}

TEST(FieldFinder, ReadsTheNamedFieldWhenItsTypeFits) {
  Branch branch, other;
  branch.next = &other;
  ElbrinExtra::FieldFinderOf<Trunk, Trunk> finder;
  const auto find = [&](const char* name) {
    finder.fieldName = name;
    return finder.Find(&branch);
  };
  EXPECT_FALSE(finder.IsValid());
  EXPECT_EQ(find("next"), &other);
  EXPECT_EQ(find("rings"), nullptr);
  EXPECT_EQ(find("color"), nullptr);
  EXPECT_EQ(finder.Find(nullptr), nullptr);
}

TEST(FieldSelector, OffersTheMarkedFields) {
  TestRuntime game;
  struct Selector final : FieldSelector<Trunk, Trunk*> {
    Trunk* Value() const override { return Field() ? Field().Get(trunk).To<Trunk>() : nullptr; }
    Trunk* trunk = nullptr;
  } selector;
  Branch branch, other;
  branch.next = &other;
  selector.trunk = &branch;
  EXPECT_EQ(Selector::Identifiers(), (std::vector<std::string>{"rings", "the one behind"}));
  selector.name = "next";
  EXPECT_EQ(selector.Value(), nullptr);
  EXPECT_TRUE(game.HasLogged("Property next not found in Trunk"));
  selector.name = "the one behind";
  EXPECT_EQ(selector.Value(), &other);
}

TEST(FieldType, IsTheKindOfValueThatATypeHolds) {
  using ElbrinExtra::FieldType;
  const auto kindOf = [](const engine::Type& type) {
    return ElbrinExtra::FieldTypeExt::GetMatchingFieldType(type);
  };
  EXPECT_EQ(kindOf(TypeOf<std::string>()), FieldType::String);
  EXPECT_EQ(kindOf(TypeOf<std::vector<std::string>>()), FieldType::Array);
  EXPECT_EQ(kindOf(TypeOf<FieldType>()), FieldType::None);
  EXPECT_EQ(kindOf(TypeOf<SecuredInt>()), FieldType::Int) << "it becomes a number by itself";
  EXPECT_EQ(kindOf(TypeOf<glm::ivec3>()), FieldType::Vector3);
  EXPECT_EQ(kindOf(TypeOf<engine::SceneObject>()), FieldType::VelmarObject);
}

TEST(GUIDAttribute, GeneratesRandomUuids) {
  const std::string one = ElbrinExtra::GUIDAttribute::Generate();
  EXPECT_NE(one, ElbrinExtra::GUIDAttribute::Generate());
  ASSERT_EQ(one.size(), 36u);
  for (const std::size_t hyphen : {8, 13, 18, 23}) EXPECT_EQ(one[hyphen], '-');
  EXPECT_EQ(one[14], '4');
  EXPECT_NE(std::string("89ab").find(one[19]), std::string::npos);
}
