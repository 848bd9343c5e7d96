/*
 * Tests levelables, powerups, groups of conditions and the event dispatcher. They share one way of
 * checking: an ear counts the calls it gets, so a test sees both that an event came and that it
 * came no more often than it should. Most inputs lie at or past a limit, such as the highest
 * level, a negative amount, a duration that is no finite number or a listener that was not added.
 */
#include "model/idlekit/ALevelable.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/content/Content.h"
#include "model/idlekit/AAvailableConditions.h"
#include "model/idlekit/APowerup.h"
#include "model/idlekit/EventDispatcher.h"
#include "tests/TestRuntime.h"

using namespace ElbrinExtra::Idle;

namespace {

// All handlers raise the same counter, so an ear attached to several events counts them together.
struct LevelEar : engine::Object {
  int heard = 0;
  void Hear() { ++heard; }
  void HearLevel(ALevelable*) { ++heard; }
  void HearEvent(const std::string&, const engine::Value&) { ++heard; }
};
// An empty tag: it serves only to give the Saw and Coffee templates a type argument.
struct Factory : engine::Object {};
using Saw = ALevelableOf<Factory>;
using Coffee = APowerupOf<Factory>;

template <class T> T* MakeAsset() { return engine::Content::Current().Make<T>(); }

}  // namespace

TEST(Levelable, CostsAndRisesUpToItsHighestLevel) {
  TestRuntime game;
  constexpr int kMany = std::numeric_limits<int>::max();
  LevelEar ear;
  auto* saw = MakeAsset<Saw>();
  saw->EditorSetLevel(4);
  // The next level costs the current level plus 2, so from level 4 three levels cost 6 + 7 + 8 =
  // 21.
  EXPECT_EQ(saw->LevelUpCost(), 6);
  EXPECT_EQ(saw->GetLevelsUpCost(3), 21);
  EXPECT_TRUE(saw->IsAffordable(6));
  saw->EditorSetLevel(998);
  // Only two levels remain below 1000, so the largest int must be cut to 2 before the sum is made;
  // adding it to the level would overflow.
  EXPECT_EQ(saw->GetLevelsUpCost(kMany), 1000 + 1001);
  saw->OnLevelChanged.Add<&LevelEar::Hear>(&ear);
  // This event is static and reports changes of levelables in general, while the one above belongs
  // to this saw.
  ALevelable::OnAnyLevelChanged().Add<&LevelEar::HearLevel>(&ear);
  saw->LevelUp(0);
  saw->LevelUp(-2);
  EXPECT_EQ(ear.heard, 0);
  saw->LevelUp(kMany);
  EXPECT_EQ(saw->Level(), 1000);
  // One large step of two levels counts as one change, heard once through each of the two events.
  EXPECT_EQ(ear.heard, 2);
  EXPECT_FALSE(saw->HasNextLevelUp());
  saw->levelUpCosts.type = CurrencyType::Diamond;
  saw->levelUpCosts.diamond = {0, 2};
  // The cost is still computed at the highest level, though it can no longer be paid for: 0 + 2 *
  // 1001 = 2002.
  EXPECT_EQ(saw->LevelUpCost(), 2002);
}

TEST(Levelable, TakesWhatItsFileSaysOnlyWithinItsLimits) {
  TestRuntime game;
  auto* saw = MakeAsset<Saw>();
  auto* coffee = MakeAsset<Coffee>();
  const auto level = engine::Make<Saw::PersistentData>();
  const auto boost = engine::Make<Coffee::PersistentData>();
  // Stored levels are brought into the range from 0 to 1000.
  for (const auto& [stored, expected] : {std::pair(7, 7), std::pair(5000, 1000), std::pair(-3, 0)}) {
    level->level = stored;
    saw->LoadFromSaveData(level);
    EXPECT_EQ(saw->Level(), expected);
  }
  boost->active = true;
  // Infinity and NaN are replaced by 0; only a finite duration is kept.
  for (const auto& [stored, expected] :
       {std::pair(60.f, 60.f), std::pair(INFINITY, 0.f), std::pair(NAN, 0.f)}) {
    boost->duration = stored;
    coffee->LoadFromSaveData(boost);
    EXPECT_EQ(coffee->Duration(), expected);
  }
  // Rejecting the duration does not touch the active flag, which came from the same record.
  EXPECT_TRUE(coffee->IsActive());
  // A record of another class is logged and ignored, and a null record changes nothing either.
  saw->LoadFromSaveData(boost);
  saw->LoadFromSaveData(nullptr);
  EXPECT_EQ(saw->Level(), 0);
  EXPECT_TRUE(game.HasLogged("mismatch data type"));
}

TEST(Powerup, NeverHasLessThanNoTimeLeft) {
  TestRuntime game;
  LevelEar ear;
  auto* coffee = MakeAsset<Coffee>();
  coffee->OnActiveChanged.Add<&LevelEar::Hear>(&ear);
  // It is not active to begin with, so this is no change and raises no event.
  coffee->Deactivate();
  coffee->AddDuration(300);
  // A negative amount is ignored rather than taken off the 300.
  coffee->AddDuration(-5);
  EXPECT_EQ(coffee->Duration(), 300);
  // Using more than is left stops at 0. None of these calls switches the powerup on or off, so the
  // ear hears nothing.
  coffee->UseDuration(500);
  EXPECT_EQ(coffee->Duration(), 0);
  EXPECT_EQ(ear.heard, 0);
}

TEST(AvailableConditions, AreMetTogether) {
  struct Entry : AConditionEntry {
    Entry() {
      // The check captures this, so an entry has to stay where it was made; a copy would still ask
      // the original.
      meetCheckFunc = [this] { return met; };
    }
    void Set(bool to) {
      // The flag is set before the change is reported, because the report leads to the check above
      // being asked.
      met = to;
      OnConditionerChanged();
    }
    bool met = false;
  };
  struct Conditions : AAvailableConditions<Entry> {
    void CreateEntries() override {
      for (int i = 0; i < count; ++i) Entries.push_back(engine::Make<Entry>());
    }
    int count = 0;
  } none, both;
  none.WakeUp();
  none.Begin();
  // With no entries there is nothing left to meet, so the group counts as available.
  EXPECT_TRUE(none.IsAvailable);

  LevelEar any, available;
  // The count is set before WakeUp because CreateEntries reads it to make the entries.
  both.count = 2;
  both.WakeUp();
  both.Begin();
  both.Entries[0]->Set(true);
  EXPECT_FALSE(both.IsAvailable);
  both.OnAnyConditionChanged.Add<&LevelEar::Hear>(&any);
  both.IsAvailable.AddCallback<&LevelEar::Hear>(&available);
  both.Entries[1]->Set(true);
  EXPECT_TRUE(both.IsAvailable);
  EXPECT_EQ(any.heard, 2) << "it is met, and it was asked";
  EXPECT_EQ(available.heard, 1);
  // A refresh calls the listeners again even though the value is still true.
  both.ForceRefresh();
  EXPECT_EQ(available.heard, 2);
}

TEST(KitEventDispatcher, CallsThoseWhoListenToAName) {
  TestRuntime game;
  using ElbrinExtra::EventDispatcher;
  auto& bus = EventDispatcher::Instance();
  LevelEar ear, other;
  const auto listener = EventDispatcher::Action::To<&LevelEar::HearEvent>(&ear);
  // Resets only the count of ear, so other keeps adding up over the whole test.
  const auto dispatched = [&](const std::string& name) {
    ear.heard = 0;
    bus.Dispatch(name, 1);
    return ear.heard;
  };
  // Removing a listener that was not added has no effect.
  bus.RemoveListener("a", listener);
  EXPECT_EQ(dispatched("a"), 0);
  bus.AddListener("a", listener);
  // Adding the same listener again makes a second registration, so it is called twice for each
  // dispatch, and RemoveListener takes away just one of the two.
  bus.AddListener("a", listener);
  bus.AddListener("a", EventDispatcher::Action::To<&LevelEar::HearEvent>(&other));
  bus.AddListener("b", listener);
  EXPECT_EQ(dispatched("a"), 2);
  bus.RemoveListener("a", listener);
  EXPECT_EQ(dispatched("a"), 1);
  // Limited to the name "a"; the registration under "b" remains until the call without a name.
  bus.RemoveAllListeners(ear, "a");
  EXPECT_EQ(dispatched("a"), 0);
  EXPECT_EQ(dispatched("b"), 1);
  bus.RemoveAllListeners(ear);
  EXPECT_EQ(dispatched("b"), 0);
  // One call for each of the three dispatches of "a" since it was added: removing ear's listeners
  // left it alone.
  EXPECT_EQ(other.heard, 3);
}
