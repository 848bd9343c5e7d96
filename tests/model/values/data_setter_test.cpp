#include "model/values/DataSetter.h"

#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/content/Instantiate.h"
#include "model/values/MonoValue.h"
#include "tests/TestRuntime.h"

using namespace ElbrinExtra::DataArchitecture;

TEST(DataSetter, CopiesMembersWhenItsSourceTellsOfAChange) {
  TestRuntime game;
  auto& content = engine::Content::Current();
  ASSERT_TRUE(content.Load({{"sign", "sign.yaml", R"(!Template
components:
  - &count !MonoInt { value: 3 }
  - &title !MonoString {}
  - !DataSetter
    dataSource: !ref $count
    setRules:
      - { getPath: [Value], setTarget: { target: !ref $title, path: [Value] }, converter: { type: String } }
)"}})) << content.Errors().front();
  const engine::SceneObject* sign = engine::Instantiate(*content.Get<engine::SceneObject>("sign"));
  auto* count = sign->Get<MonoInt>();
  auto* title = sign->Get<MonoString>();
  auto* setter = sign->Get<DataSetter>();
  EXPECT_EQ(title->Value(), "3");
  count->SetValue(4);
  EXPECT_EQ(title->Value(), "4");
  setter->listenChannels = 2;
  count->OnDataChanged(1);
  title->SetValue("");
  count->OnDataChanged(1);
  EXPECT_EQ(title->Value(), "") << "another channel";
  count->OnDataChanged(3);
  EXPECT_EQ(title->Value(), "4");
  setter->SetEnabled(false);
  count->SetValue(5);
  EXPECT_EQ(title->Value(), "4");

  auto* other = game.Spawn<MonoInt>();
  other->SetValue(9);
  setter->dataSource = other;
  DataSetter::UpdateChildrenSetters(*title, true);
  EXPECT_EQ(title->Value(), "9");
}

TEST(DataSetter, HearsOfEachChangeOnceHoweverOftenItWasHidden) {
  struct Ear : engine::Object {
    void Hear() { ++heard; }
    int heard = 0;
  } ear;
  TestRuntime game;
  auto* source = game.Spawn<MonoInt>();
  auto* copy = game.Spawn<MonoInt>();
  copy->OnValueChanged.Add<&Ear::Hear>(&ear);
  auto* setter = game.Spawn<DataSetter>([&](DataSetter& made) {
    made.dataSource = source;
    made.setRules.resize(1);
    made.setRules[0].getPath = made.setRules[0].setTarget.path = {"Value"};
    made.setRules[0].setTarget.target = copy;
  });
  engine::Random random;
  for (int i = 0; i < 1000; ++i) {
    engine::SceneObject& one = random.Range(0, 2) == 0 ? source->Owner() : setter->Owner();
    one.SetActive(!one.ActiveSelf());
    ear.heard = 0;
    source->SetValue(i);
    ASSERT_EQ(ear.heard, setter->IsActiveAndEnabled() ? 1 : 0);
  }
}
