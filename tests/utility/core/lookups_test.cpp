#include "utility/core/Lookups.h"

#include <gtest/gtest.h>

#include <list>
#include <map>
#include <string>

#include "utility/core/OrderedMap.h"

using namespace ElbrinExtra;

TEST(Lookups, KnowWhatToDoWithAnyIndex) {
  const std::vector<int> list{0, 1, 2, 3};
  const std::list<int> sequence(list.begin(), list.end());
  struct Case {
    int index, clamped, repeated, pingPong;
  };
  for (const auto& [i, clamped, repeated, pingPong] : {Case{-5, 0, 3, 1},
                                                       {-4, 0, 0, 2},
                                                       {-1, 0, 3, 1},
                                                       {0, 0, 0, 0},
                                                       {2, 2, 2, 2},
                                                       {3, 3, 3, 3},
                                                       {4, 3, 0, 2},
                                                       {5, 3, 1, 1},
                                                       {6, 3, 2, 0},
                                                       {7, 3, 3, 1},
                                                       {9, 3, 1, 3}}) {
    EXPECT_EQ(GetClamped(list, i), clamped) << i;
    EXPECT_EQ(GetClamped(sequence, i), clamped) << i;
    EXPECT_EQ(GetRepeat(list, i), repeated) << i;
    EXPECT_EQ(GetRepeat(sequence, i), repeated) << i;
    EXPECT_EQ(GetPingPong(list, i), pingPong) << i;
    EXPECT_EQ(GetPingPong(sequence, i), pingPong) << i;
    EXPECT_EQ(TryGet(list, i, -7), i >= 0 && i < 4 ? i : -7) << i;
    EXPECT_EQ(GetPingPong(std::vector<int>{8}, i), 8);
    static_assert(std::is_same_v<decltype(GetPingPong(std::vector<int>{8}, i)), int>);
  }
}

TEST(Lookups, AnEmptyListThrowsAnEmptySequenceDoesNot) {
  const std::vector<int> list;
  EXPECT_THROW(GetClamped(list, 0), std::out_of_range);
  EXPECT_THROW(GetRepeat(list, 0), std::out_of_range);
  EXPECT_THROW(GetPingPong(list, 0), std::out_of_range);
  const std::list<int> sequence;
  EXPECT_EQ(GetClamped(sequence, 1) + GetRepeat(sequence, 1) + GetPingPong(sequence, 1), 0);
}

TEST(Lookups, AListGivesTheItemInItsPlace) {
  std::vector<std::string> list{"a", "b"};
  GetRepeat(list, -1) += "!";
  EXPECT_EQ(list[1], "b!");
  const std::string& kept = GetClamped(std::vector<std::string>{"temporary"}, 5);
  EXPECT_EQ(kept, "temporary");
}

TEST(Lookups, MapsFallBack) {
  OrderedMap<std::string, int> ordered;
  ordered["a"] = 1;
  const std::map<std::string, int> sorted{{"a", 1}};
  int made = 0;
  const auto make = [&made] { return ++made + 10; };
  const auto check = [&](const auto& map) {
    EXPECT_EQ(GetOrDefault(map, "a", 5), 1);
    EXPECT_EQ(GetOrDefault(map, "b", 5), 5);
    EXPECT_EQ(GetOrDefault(map, "b"), 0);
    EXPECT_EQ(GetOrDefaultFunc(map, "a", make), 1);
    EXPECT_EQ(GetOrDefaultFunc(map, "b"), 0);
    GetOrDefaultFunc(map, "b", make);
    EXPECT_EQ(map.size(), 1u);
  };
  check(ordered);
  check(sorted);
  EXPECT_EQ(made, 2);
}
