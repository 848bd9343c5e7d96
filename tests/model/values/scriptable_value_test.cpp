#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "model/values/ReferenceValue.h"
#include "model/values/RuntimeSet.h"
#include "model/values/ScriptableCombiner.h"
#include "tests/Ear.h"
#include "tests/TestRuntime.h"

using namespace ElbrinExtra::DataArchitecture;

namespace {

template <class T> T* Make() { return engine::Content::Current().Make<T>(); }
ScriptableFloat* Number(float value) {
  auto* number = Make<ScriptableFloat>();
  number->SetValue(value);
  return number;
}

}  // namespace

TEST(ScriptableCombiner, FoldsItsInputsWhenOneChanges) {
  TestRuntime game;
  struct Case {
    CombinerType type;
    float constant;
    std::vector<float> inputs;
    float expected;
    std::string formula;
  };
  for (const Case& c :
       {Case{CombinerType::Sum, 1, {2, 3}, 6, "1 + sum(variables) = 6"},
        Case{CombinerType::Product, 2, {3}, 6, "2 * product(variables) = 6"},
        Case{CombinerType::SubOneSum, 1, {1.25f, 1.5f}, 1.75f, "1 + sum(variables - 1) = 1.75"},
        Case{CombinerType::AddOneProduct, 1, {0.25f, 1}, 2.5f, "1 * product(variables + 1) = 2.5"},
        Case{CombinerType::SubOneSum, 0, {}, 0, "0 + sum(variables - 1) = 0"},
        Case{CombinerType(7), 4, {3}, 4, ""}}) {
    auto* combiner = engine::Content::Current().Make<ScriptableCombinerFloat>([&c](auto& made) {
      made.type = c.type;
      made.constant = c.constant;
      made.variables.emplace_back();  // a missing one
      for (const float input : c.inputs) made.variables.emplace_back(Number(input));
    });
    combiner->Setup();
    Ear ear;
    combiner->OnValueChanged.Add<&Ear::Hear>(&ear);
    EXPECT_EQ(combiner->Value(), 0) << "nothing has changed yet";
    if (!c.inputs.empty()) combiner->variables[1]->InvokeMainEvent();
    EXPECT_EQ(ear.heard, c.inputs.empty() ? 0 : 1);
    combiner->SetValue(50);
    EXPECT_TRUE(game.HasLogged("You can't change combiner value directly."));
    EXPECT_EQ(combiner->Value(), c.expected);
    EXPECT_EQ(combiner->GetFormulaString(), c.formula);
  }
}

TEST(ScriptableCombiner, IsRefusedInAFileThatClosesARing) {
  TestRuntime game;
  auto& content = engine::Content::Current();
  const auto file = [](const std::string& name, const std::string& variables) {
    return engine::ContentFile{name, name + ".yaml",
                               "!ScriptableCombinerDouble\nvariables: [" + variables + "]\nconstant: 2\n"};
  };
  EXPECT_FALSE(content.Load({file("a", "!ref b"), file("b", "!ref c, !ref b"), file("c", "!ref a")}));
  ASSERT_EQ(content.Errors().size(), 3u);
  EXPECT_NE(content.Errors()[0].find("a.yaml"), std::string::npos);
  ASSERT_TRUE(content.Load({file("a", "!ref b, !ref c"), file("b", "!ref c, !ref b"), file("c", "")}));
  content.Get<ScriptableCombinerDouble>("c")->Recalculate();
  EXPECT_EQ(content.Get<ScriptableCombinerDouble>("b")->Value(), 4) << "with its own last value, 0";
  EXPECT_EQ(content.Get<ScriptableCombinerDouble>("a")->Value(), 8);
}

TEST(ReferenceValue, ReadsItsConstantOrTheAsset) {
  TestRuntime game;
  ReferenceFloat value;
  EXPECT_EQ(value.Value(), 0);
  value.constant = 3;
  value.reference = Number(5);
  EXPECT_EQ(value.Value(), 5);
  value.useConstant = true;
  EXPECT_EQ(value.Value(), 3);
}

TEST(RuntimeSet, TellsOfEachThingOnce) {
  TestRuntime game;
  Ear ear;
  auto* set = Make<RuntimeSceneObjectSet>();
  set->OnMainEvent().Add<&Ear::Hear>(&ear);
  engine::SceneObject* tree = engine::Spawn("tree");
  set->Remove(tree);
  set->Add(tree);
  set->Add(tree);
  EXPECT_EQ(ear.heard, 1);
  set->Remove(tree);
  EXPECT_EQ(ear.heard, 2);
  EXPECT_TRUE(set->list.empty());
}
