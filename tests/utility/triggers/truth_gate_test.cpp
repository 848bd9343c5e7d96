#include "utility/triggers/TruthGate.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

using namespace Tavomir;

namespace {

class Notes : public engine::Object {
 public:
  void Add(bool value) { text += value ? '1' : '0'; }
  std::string text;
};

}  // namespace

TEST(TruthGate, TellsOfEveryWriteOrOnlyWhatIsTrue) {
  for (const bool onlyTrue : {false, true}) {
    TestRuntime game;
    auto* both = game.Spawn<AndTrigger>([&](AndTrigger& one) { one.dontTriggerIfAnyFalse = onlyTrue; });
    auto* either = game.Spawn<OrTrigger>([&](OrTrigger& one) { one.dontTriggerIfBothFalse = onlyTrue; });
    for (const auto& [gate, expected] : {std::pair<TruthGate*, const char*>(both, onlyTrue ? "1" : "010"),
                                         {either, onlyTrue ? "11" : "011"}}) {
      const auto notes = engine::Make<Notes>();
      gate->Trigger.Set<&Notes::Add>(notes.get());
      gate->SetA(false);
      gate->SetOnlyA(true);
      gate->SetB(true);
      gate->SetA(false);
      EXPECT_EQ(notes->text, expected);
    }
  }
}
