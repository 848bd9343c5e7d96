#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/content/Instantiate.h"
#include "model/values/MonoVelmarObject.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra::DataArchitecture;

namespace {

struct Diary : Object {
  std::string text;
  void Changed() { text += "changed "; }
  void Data(std::int32_t mask) { text += std::to_string(mask) + " "; }
  void Button(const Ref<Object>& object) { text += object ? object->ToString() + " " : "none "; }
  void After() { text += "after "; }
  void Number(std::int32_t index) { text += "number " + std::to_string(index) + " "; }
};

}  // namespace

TEST(MonoVelmarObject, TellsEverybodyInOrderWheneverItIsSet) {
  TestRuntime game;
  Diary diary;
  auto* holder = game.Spawn<MonoVelmarObject>();
  holder->OnAfterValueChanged.Add<&Diary::After>(&diary);
  holder->onValue.Add<&Diary::Button>(&diary);
  holder->OnDataChanged.Add<&Diary::Data>(&diary);
  holder->OnValueChanged.Add<&Diary::Changed>(&diary);

  SceneObject* button = Spawn("Buy");
  const std::string once = "changed -1 " + button->ToString() + " after ";
  holder->SetValue(button);
  holder->SetObjectValue(Value(button));
  holder->SetObjectValue(7);  // is no object
  EXPECT_EQ(diary.text, once + once);
  EXPECT_EQ(holder->GetObjectValue().AsObject(), button);

  Destroy(button);
  EXPECT_FALSE(holder->Value());
}

TEST(MonoValue, OffersItsNumberBeforeItTells) {
  TestRuntime game;
  Diary diary;
  auto* number = game.Spawn<MonoInt>();
  number->OnValueChanged.Add<&Diary::Changed>(&diary);
  number->OnGivingValueChanged.Add<&Diary::Number>(&diary);
  number->SetObjectValue(7);
  number->SetObjectValue(std::int64_t{8});  // of another type
  number->SetObjectValue({});
  EXPECT_EQ(diary.text, "number 0 changed ");
  EXPECT_EQ(number->GetGivingValue(0), 7);
}

TEST(MonoValue, IsReadFromFilesAndWrittenByWiredCalls) {
  TestRuntime game;
  auto& content = engine::Content::Current();
  ASSERT_TRUE(content.Load({{"lamp", "lamp.yaml", R"(!Template
components:
  - &on !MonoBool
    value: true
    onValue: [{ target: !ref $title, call: Value, with: switched }]
  - &title !MonoString { value: new }
  - !MonoVelmarObject { value: !ref $title }
)"}})) << content.Errors().front();
  const engine::SceneObject* lamp = engine::Instantiate(*content.Get<engine::SceneObject>("lamp"));
  EXPECT_EQ(lamp->Get<MonoVelmarObject>()->Value().Get(), lamp->Get<MonoString>());
  EXPECT_EQ(lamp->Get<MonoString>()->Value(), "new");
  lamp->Get<MonoBool>()->Toggle();
  EXPECT_EQ(lamp->Get<MonoBool>()->GetGivingValue(0), 0);
  EXPECT_EQ(lamp->Get<MonoString>()->Value(), "switched");
}
