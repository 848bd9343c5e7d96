#include <gtest/gtest.h>

#include "engine/platform/Preferences.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/CachedPref.h"
#include "utility/runtime/CombinedFlagChange.h"
#include "utility/runtime/EventedPref.h"
#include "utility/runtime/EventedProperty.h"
#include "utility/runtime/EventedQueue.h"

using engine::Preferences;

namespace {

struct Counter : engine::Object {
  int calls = 0;
  void Count() { ++calls; }
};

enum class Change { None = 0, Place = 1, Size = 2, Color = 4 };

}  // namespace

TEST(CachedPref, MovesOnlyWhenTold) {
  const TestRuntime game;
  CachedPrefInt pref("level", 5);
  EXPECT_EQ(pref.Value(), 0);
  pref.Load();
  EXPECT_EQ(pref, 5);
  pref.Save();
  EXPECT_FALSE(pref.HasKey()) << "it was only loaded";
  pref.SetAlwaysSaved().Save();
  EXPECT_EQ(Preferences::Current().GetInt("level"), 5);
  pref.SetValue(7);
  EXPECT_EQ(Preferences::Current().GetInt("level"), 5);
  pref.Save();
  EXPECT_EQ(Preferences::Current().GetInt("level"), 7);
}

TEST(EventedPref, LivesInThePreferencesAndTellsEachWrite) {
  const TestRuntime game;
  Counter counter;
  EventedPrefBool flag("flag", true);
  EXPECT_TRUE(flag.Value());
  for (const int stored : {7, -1, 0, 1}) {
    Preferences::Current().SetInt("flag", stored);
    EXPECT_EQ(flag.Value(), stored > 0);
  }
  flag.OnValueChanged = engine::Callback<>(&counter, [&counter] { counter.Count(); });
  flag.SetValue(true);
  flag.SetValue(true);
  EXPECT_EQ(counter.calls, 2);
  EventedPrefString name("name", "nobody");
  EXPECT_EQ(name.Value(), "nobody");
  name.SetValue("somebody");
  EXPECT_EQ(Preferences::Current().GetText("name"), "somebody");
}

TEST(EventedProperty, TellsEachWriteEvenWithoutAPlaceForIt) {
  Counter counter;
  EventedProperty<int> property;
  property.OnValueChanged.Add<&Counter::Count>(&counter);
  property.SetValue(3);
  EXPECT_EQ(property.Value(), 0);
  int place = 0;
  property.Get([&place] { return place; }).Set([&place](int value) { place = value; });
  property.SetValue(3);
  EXPECT_EQ(property.Value(), 3);
  EXPECT_EQ(counter.calls, 2);
}

TEST(EventedQueue, TellsWhenItsCountChanges) {
  Counter counter;
  EventedQueue<std::string> queue;
  queue.OnCountChanged = engine::Callback<>(&counter, [&counter] { counter.Count(); });
  EXPECT_THROW(queue.Dequeue(), std::out_of_range);
  EXPECT_EQ(counter.calls, 0);
  queue.Enqueue("a");
  queue.Enqueue("b");
  EXPECT_EQ(queue.Dequeue(), "a");
  EXPECT_EQ(queue.Peek(), "b");
  EXPECT_EQ(counter.calls, 3);
}

TEST(CombinedFlagChange, TellsOnceAtTheEndOfTheOutermostBlock) {
  engine::Object owner;
  std::vector<int> told;
  CombinedFlagChange<Change> change;
  change.OnChanged = engine::Callback<Change>(&owner, [&told](Change flags) { told.push_back(int(flags)); });
  change.End();
  change.Begin();
  change.Change(Change::Place);
  change.Begin();
  change.Change(Change::Color);
  change.End();
  EXPECT_TRUE(told.empty());
  change.End();
  change.Begin();
  change.Change(Change::None);
  change.End();
  change.Change(Change::None);
  change.Change(Change::Size);
  EXPECT_EQ(told, (std::vector{5, 0, 2}));
}
