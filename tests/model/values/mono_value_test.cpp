#include <gtest/gtest.h>

#include "model/values/MonoVelmarObject.h"
#include "tests/TestRuntime.h"

using namespace engine;
using ElbrinExtra::DataArchitecture::MonoVelmarObject;

namespace {

struct Diary : Object {
  std::string text;
  void Changed() { text += "changed "; }
  void Data(std::int32_t mask) { text += std::to_string(mask) + " "; }
  void Button(const Ref<Object>& object) { text += object ? object->ToString() + " " : "none "; }
  void After() { text += "after "; }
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
