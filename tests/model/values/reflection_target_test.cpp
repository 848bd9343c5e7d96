#include "model/values/ReflectionTarget.h"

#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "model/values/IDataHolder.h"
#include "model/values/ParamBundle.h"
#include "tests/TestRuntime.h"

using namespace ElbrinExtra::DataArchitecture;
using engine::Value;

namespace {

class Lamp : public engine::Object {
  DESCRIBED(Lamp, engine::Object)
 public:
  engine::Ref<Lamp> next;
  float power = 1;
  void Dim(float by) { power -= by; }
};
DESCRIBE(Lamp) {
  type.Field<&Lamp::next>("next");
  type.Field<&Lamp::power>("power");
  type.Method<&Lamp::Dim>("Dim");
}

/// It has a power of its own beside that of a Lamp.
class Lantern : public Lamp {
  DESCRIBED(Lantern, Lamp)
 public:
  float power = 7;
  static inline std::int32_t count = 2;
};
DESCRIBE(Lantern) {
  type.Field<&Lantern::power>("power");
  type.Static<&Lantern::count>("count");
}

}  // namespace

TEST(SingleReflectionTarget, TakesTheFirstDeclarationOfAMemberOfObjects) {
  TestRuntime game;
  Lantern lantern;
  SingleReflectionTarget target;
  target.obj = &lantern;
  target.path = "power";
  target.SetValue(5.f);
  EXPECT_EQ(lantern.Lamp::power, 5);
  EXPECT_EQ(lantern.power, 7);
  SingleReflectionTarget counter;
  counter.obj = &lantern;
  counter.path = "count";
  counter.SetValue(3);
  EXPECT_EQ(Lantern::count, 2);
  EXPECT_TRUE(game.HasLogged("No MemberInfo"));
}

TEST(ReflectionTarget, ReadsAndWritesAMemberAtTheEndOfAPath) {
  TestRuntime game;
  Lamp first, second;
  first.next = &second;
  ReflectionTarget target;
  target.target = &first;
  target.path = {"next", "power"};
  target.SetValue(5.f);
  EXPECT_EQ(second.power, 5);
  EXPECT_EQ(target.Value(), Value(5.f));
  EXPECT_EQ(target.ValueType(), &engine::TypeOf<float>());
  first.next = nullptr;
  target.SetValue(6.f);
  EXPECT_TRUE(target.Value().IsNothing());
  EXPECT_TRUE(game.log.empty()) << "a missing object on the way is no mistake";

  first.next = &second;
  target.path[1] = "Dim";
  EXPECT_EQ(target.Value(), Value(5.f)) << "the path was looked up before";
  target.LiquifyReflected();
  target.SetValue(2.f);
  EXPECT_EQ(second.power, 3);
  EXPECT_TRUE(target.Value().IsNothing());
}

TEST(ReflectionTarget, ReportsAWrongPath) {
  TestRuntime game;
  Lamp lamp;
  ReflectionTarget target;
  target.target = &lamp;
  EXPECT_EQ(target.Value().AsObject(), &lamp) << "without a path it is the object";
  target.path = {"before", "power"};
  target.LiquifyReflected();
  EXPECT_TRUE(target.Value().IsNothing());
  target.SetValue(3);
  EXPECT_TRUE(game.HasLogged("Lamp - before.power"));

  SingleReflectionTarget single;
  single.SetValue(1);
  EXPECT_TRUE(game.HasLogged("No target object"));
  single.obj = &lamp;
  single.path = "pover";
  single.SetValue(1);
  EXPECT_TRUE(game.HasLogged("No MemberInfo"));
  single.path = "power";
  single.SetValue(4);
  EXPECT_EQ(single.GetValue(), Value(4.f));
}

TEST(ParamBundle, GivesBackWhatItWasMadeFrom) {
  using ElbrinExtra::FieldType;
  for (const Value& value :
       {Value(true), Value(42), Value(std::int64_t{1} << 40), Value(1.5f), Value(0.1), Value("text"),
        Value(glm::vec3(1, 2, 3)), Value(engine::Color{1, 0, 0, 1}), Value(), Value(glm::vec2(1, 2))}) {
    EXPECT_EQ(ParamBundle(value).GetValue(), value) << value.ToString();
  }
  ParamBundle bundle(Value(42));
  EXPECT_EQ(bundle.GetValue(FieldType::Array), Value());
  bundle.num = "many";
  EXPECT_EQ(bundle.GetValue(), Value(0));
  bundle.CopyValues(ParamBundle(Value(glm::vec3(1, 2, 3))));
  EXPECT_EQ(bundle.type, FieldType::Int);
  EXPECT_EQ(bundle.GetValue(FieldType::Vector2), Value(glm::vec2(1, 2)));
}

TEST(DataHolder, TellsItsChannelsByName) {
  struct Holder : engine::Object, IDataHolder {
    const std::vector<std::string>& DataChannelLabels() const override { return labels; }
    void Note(std::int32_t mask) { last = mask; }
    std::vector<std::string> labels{"A", "B", "C"};
    std::int32_t last = 0;
  } holder;
  holder.OnDataChanged.Add<&Holder::Note>(&holder);
  IDataHolderUtils::InvokeDataChanged(holder, {"B", "X"});
  EXPECT_EQ(holder.last, 2);
  IDataHolderUtils::InvokeDataChangedAll(holder);
  EXPECT_EQ(holder.last, -1);
}
