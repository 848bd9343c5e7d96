/*
 * Checks that the map keeps insertion order, and that lookups still match it, after overwriting,
 * removing and adding again.
 */
#include "utility/core/OrderedMap.h"

#include <gtest/gtest.h>

TEST(OrderedMap, KeepsTheOrderWhileItGrowsAndShrinks) {
  for (const int count : {3, 8, 9, 1000}) {
    OrderedMap<std::string, int> map;
    for (int i = 0; i < count; ++i) map[std::to_string(i)] = i;
    map["1"] = -1;  // keeps its place
    EXPECT_TRUE(map.Remove("0"));
    EXPECT_FALSE(map.Remove("0"));
    map.RemoveIf([](const std::string&, int value) { return value > 1 && value % 2 == 1; });
    map["0"] = 0;

    // Key 0 was removed first, so adding it again puts it last; the odd values above 1 are gone.
    std::vector<int> expected{-1};
    for (int i = 2; i < count; i += 2) expected.push_back(i);
    expected.push_back(0);
    std::vector<int> values;
    for (const auto& [key, value] : map) {
      EXPECT_EQ(*map.Find(key), value);
      values.push_back(value);
    }
    EXPECT_EQ(values, expected);
    EXPECT_FALSE(map.Contains("3"));
  }
}
