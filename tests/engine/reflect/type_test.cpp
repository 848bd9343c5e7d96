#include "engine/reflect/Type.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace trees {

enum class Side { Left, Right = 5 };
DESCRIBED_ENUM(Side, Left, Right)
enum class Season : std::uint8_t { Spring = 1, Summer = 2, Autumn = 4 };
DESCRIBED_FLAGS(Season, Spring, Summer, Autumn)

template <class T> struct Range {
  DESCRIBED_TEMPLATE(Range) {
    type.template Field<&Range::min>("min");
    type.template Field<&Range::max>("max");
  }
  T min{}, max{};
  bool operator==(const Range&) const = default;
};

/// Stands for a plain number, like the game's own number types.
struct Money {
  DESCRIBED(Money)
  Money(double n = 0) : amount(n) {}          // NOLINT
  operator double() const { return amount; }  // NOLINT
  std::string ToString(std::string_view) const { return amount >= 1000 ? "much" : "little"; }
  double amount;
};

struct Named : Attribute {
  explicit Named(std::string n) : name(std::move(n)) {}
  std::string name;
};

class INamed {
  DESCRIBED(INamed)
 public:
  virtual ~INamed() = default;
  virtual std::string Label() const = 0;
};
class ILabelled : public virtual INamed {
  DESCRIBED(ILabelled, INamed)
 public:
  virtual int Length() const { return static_cast<int>(Label().size()); }
};

template <class T> class View : public Component {
  DESCRIBED_TEMPLATE(View, Component) { type.template Property<&View::Data>("Data"); }

 public:
  std::shared_ptr<T> Data() const { return data; }
  std::shared_ptr<T> data;
};

class Species : public Object {
  DESCRIBED(Species, Object)
 public:
  struct Leaf {
    DESCRIBED(Leaf)
    int count = 0;
  };
  struct Grove {
    DESCRIBED(Grove)
  };
  std::string title = "pine";
  Money price = 5;
  std::optional<int> age;
  std::vector<Leaf> leaves;
  std::map<std::string, int> stock;
};

class Forest : public View<Species>, public ILabelled {
  DESCRIBED(Forest, View<Species>, ILabelled)
 public:
  int capacity = 10;
  float ratio = 0.5f;
  Side side = Side::Left;
  Season seasons = Season::Spring;
  Range<int> size{1, 2};
  std::vector<std::string> names;
  Ref<Forest> next;
  Ref<INamed> named;
  WiredEvent<std::int32_t> Grown;
  inline static int planted = 3;

  std::string Label() const override { return "forest " + std::to_string(capacity); }
  void SetCapacity(int c) { capacity = c; }
  const Range<int>& Size() const { return size; }
  int Sum(int a, std::string_view b) { return a + static_cast<int>(b.size()); }
  void Fail() { throw std::runtime_error("no axe"); }
  static int Count() { return 42; }

 private:
  int secret_ = 7;
};

class Grove : public Forest {
  DESCRIBED(Grove, Forest)
};

DESCRIBE(Money) { type.StandsFor<double>(); }
DESCRIBE(INamed) { type.Property<&INamed::Label>("Label"); }
DESCRIBE(ILabelled) { type.Property<&ILabelled::Length>("Length"); }
DESCRIBE(Species::Grove) {}
DESCRIBE(Species::Leaf) { type.Field<&Leaf::count>("count"); }
DESCRIBE(Species) {
  type.Field<&Species::title>("title");
  type.Field<&Species::price>("price");
  type.Field<&Species::age>("age");
  type.Field<&Species::leaves>("leaves");
  type.Field<&Species::stock>("stock");
}
DESCRIBE(Forest) {
  type.Field<&Forest::capacity>("capacity").With<Named>("places");
  type.Field<&Forest::ratio>("ratio").Runtime();
  type.Field<&Forest::side>("side");
  type.Field<&Forest::seasons>("seasons");
  type.Field<&Forest::names>("names");
  type.Field<&Forest::next>("next");
  type.Field<&Forest::named>("named");
  type.Field<&Forest::Grown>("Grown");
  type.Field<&Forest::secret_>("secret_").AsPrivate();
  type.Static<&Forest::planted>("planted");
  type.Property<&Forest::Label, &Forest::SetCapacity>("Capacity");
  type.Property<&Forest::Size>("Size");
  type.Property<&Forest::Count>("Count");
  type.Method<&Forest::SetCapacity>("SetCapacity");
  type.Method<&Forest::Sum>("Sum");
  type.Method<&Forest::Fail>("Fail");
  type.Method<&Forest::SetCapacity>("Twice");
  type.Method<&Forest::Fail>("Twice");
}
DESCRIBE(Grove) {}

}  // namespace trees

using namespace trees;

struct TypeTest : testing::Test {
  TestRuntime game;
  Forest* forest = game.Spawn<Forest>();
  Value Get(const char* name) { return TypeOf<Forest>().Find(name).Get(forest); }
  void Set(const char* name, const Value& value) { TypeOf<Forest>().Find(name).Set(forest, value); }
};

TEST_F(TypeTest, KnowsNamesBasesAndTemplates) {
  const Type& type = TypeOf<Forest>();
  EXPECT_EQ(type.FullName(), "trees.Forest");
  EXPECT_EQ(type.ShortName(), "Forest");
  EXPECT_EQ(TypeOf<Species::Leaf>().FullName(), "trees.Species+Leaf");
  EXPECT_EQ(Type::Named("Species.Leaf"), &TypeOf<Species::Leaf>());
  EXPECT_EQ(Type::Named("Leaf"), &TypeOf<Species::Leaf>());
  EXPECT_EQ(Type::Named("trees.Forest"), &type);
  EXPECT_EQ(Type::Named("Grove"), &TypeOf<Grove>()) << "not the one inside Species";
  std::string why;
  EXPECT_EQ(Type::Named("Fores", &why), nullptr);
  EXPECT_EQ(why, "there is no type Fores");

  const Type* view = type.BaseClass();
  ASSERT_TRUE(view && view->IsMadeFrom<View>());
  EXPECT_EQ(view->Arguments().front(), &TypeOf<Species>());
  EXPECT_TRUE(type.Is(TypeOf<Component>()));
  EXPECT_TRUE(type.Is(TypeOf<INamed>()));
  EXPECT_TRUE(TypeOf<INamed>().IsInterface());
  EXPECT_FALSE(TypeOf<INamed>().Is(type));
  EXPECT_EQ(TypeOf<INamed>().Create(), nullptr);
}

TEST_F(TypeTest, ReadsAndWritesMembersOfEveryKind) {
  Set("capacity", 20);
  EXPECT_EQ(Get("capacity"), Value(20));
  EXPECT_EQ(Get("Capacity"), Value("forest 20"));
  Set("Capacity", 30);
  Set("ratio", 2);  // widened
  EXPECT_EQ(forest->ratio, 2.0f);
  EXPECT_THROW(Set("capacity", 2.5), std::invalid_argument);  // never cut
  EXPECT_THROW(Set("Size", 1), std::invalid_argument);
  EXPECT_EQ(forest->capacity, 30);
  Set("capacity", {});
  EXPECT_EQ(forest->capacity, 0);
  Set("SetCapacity", 8);
  EXPECT_EQ(forest->capacity, 8);
  EXPECT_EQ(Get("Count"), Value(42));
  Set("planted", 4);
  EXPECT_EQ(TypeOf<Forest>().Find("planted").Get({}), Value(4));
  Set("names", Value::List{"a", "b"});
  EXPECT_EQ(forest->names, (std::vector<std::string>{"a", "b"}));
  EXPECT_EQ(Get("names"), Value(Value::List{"a", "b"}));
  EXPECT_EQ(TypeOf<Forest>().Find("Size")->ValueType(), &TypeOf<Range<int>>());
  EXPECT_EQ(TypeOf<Range<int>>().Find("max").Get(Get("Size")), Value(2));
  EXPECT_EQ(TypeOf<Forest>().Find("Sum").Call(forest, {1, "four"}), Value(5));
  EXPECT_THROW(Get("Fail"), std::runtime_error);
}

TEST_F(TypeTest, FindsMembersInTheStatedOrder) {
  const Type& grove = TypeOf<Grove>();
  EXPECT_EQ(grove.Find("capacity")->kind, Member::Field);
  EXPECT_FALSE(grove.Find("Twice")) << "overloaded";
  EXPECT_FALSE(grove.Find("secret_"));
  EXPECT_TRUE(grove.Find("secret_", true));
  EXPECT_TRUE(TypeOf<Forest>().Find("secret_"));
  EXPECT_FALSE(grove.Find("CAPACITY"));
  EXPECT_EQ(grove.Find("capacity")->Get<Named>()->name, "places");
  EXPECT_EQ(grove.Stored().front()->name, std::string("enabled")) << "that of bases first";
}

TEST_F(TypeTest, ReachesMembersThroughBasesAndInterfaces) {
  auto* grove = game.Spawn<Grove>();
  grove->capacity = 7;
  const INamed* named = grove;
  for (const Value& object : {Value(grove), Value(named)}) {
    EXPECT_EQ(TypeOf<INamed>().Find("Label").Get(object), Value("forest 7"));
    EXPECT_EQ(TypeOf<Grove>().Find("Length").Get(object), Value(8));
    EXPECT_EQ(TypeOf<Grove>().Find("Label").Get(object), Value("forest 7"));
  }
  grove->data = Make<Species>();
  const Value species = TypeOf<Grove>().Find("Data").Get(grove);
  EXPECT_EQ(TypeOf<Species>().Find("title").Get(species), Value("pine"));
  EXPECT_TRUE(TypeOf<Species>().Find("title").Get(Get("Data")).IsNothing()) << "runs through nothing";
  EXPECT_THROW(TypeOf<Species>().Find("title").Get(grove), std::invalid_argument);
}

TEST_F(TypeTest, ReferencesReadNullWhenTheirTargetIsGone) {
  auto* other = game.Spawn<Forest>();
  Set("next", &other->Owner());
  EXPECT_EQ(forest->next.Get(), other) << "a scene object stands for its components";
  Set("named", other);
  EXPECT_EQ(Get("named").To<Forest>(), other);
  EXPECT_THROW(Set("next", Spawn("empty")), std::invalid_argument);
  Destroy(&other->Owner());
  EXPECT_TRUE(Get("next").IsNothing());
  EXPECT_TRUE(Get("named").IsNothing());
}

TEST_F(TypeTest, StructsListsAndDictionariesTravelAsValues) {
  const auto species = Make<Species>();
  const Type& type = TypeOf<Species>();
  const auto set = [&](const char* name, const Value& value) { type.Find(name).Set(species, value); };
  const auto get = [&](const char* name) { return type.Find(name).Get(species); };
  set("price", 2000);
  EXPECT_EQ(get("price").Number(), 2000);
  EXPECT_EQ(get("price").ToString(), "much");
  set("age", 3);
  EXPECT_EQ(species->age, 3);
  set("age", {});
  EXPECT_FALSE(species->age);
  species->leaves = {{1}, {2}};
  const Value leaves = get("leaves");
  species->leaves.clear();
  set("leaves", leaves);
  ASSERT_EQ(species->leaves.size(), 2u);
  EXPECT_EQ(species->leaves[1].count, 2);
  set("stock", Value::List{Value::List{"oak", 4}});
  EXPECT_EQ(species->stock["oak"], 4);
  EXPECT_EQ(get("stock"), Value(Value::List{Value::List{"oak", 4}}));
}

TEST_F(TypeTest, EnumerationsKnowTheirNames) {
  EXPECT_EQ(EnumName(Side::Right), "Right");
  EXPECT_EQ(EnumName(static_cast<Side>(3)), "3");
  EXPECT_EQ(EnumValueOf<Side>("Right"), Side::Right);
  EXPECT_FALSE(EnumValueOf<Side>("right"));
  EXPECT_EQ(EnumName(static_cast<Season>(5)), "Spring, Autumn");
  EXPECT_EQ(EnumValueOf<Season>("Spring, Autumn"), static_cast<Season>(5));
  forest->side = Side::Right;
  EXPECT_EQ(Get("side").ToString(), "Right");
  EXPECT_EQ(Get("side").Number(), 5);
  Set("side", 0);
  EXPECT_EQ(forest->side, Side::Left);
  EXPECT_THROW(Set("side", Get("seasons")), std::invalid_argument);
}

TEST_F(TypeTest, WiredEventsCallMembersByName) {
  auto* other = game.Spawn<Forest>();
  forest->Grown.calls.push_back({other, TypeOf<Forest>().Find("SetCapacity"), {}});
  forest->Grown.calls.push_back({&forest->Owner(), TypeOf<SceneObject>().Find("SetActive"), Value(false)});
  forest->Grown.Add<&Forest::SetCapacity>(forest);
  forest->Grown(9);
  EXPECT_EQ(other->capacity, 9);
  EXPECT_EQ(forest->capacity, 9);
  EXPECT_FALSE(forest->Owner().IsActive());
  Destroy(other);
  forest->Grown(10);
  EXPECT_EQ(forest->capacity, 10);
  const Value event = Get("Grown");
  event.GetType()->Find("Invoke").Call(event, {11});
  EXPECT_EQ(forest->capacity, 11);
}
