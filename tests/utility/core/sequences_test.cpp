#include "utility/core/Sequences.h"

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <string>

using namespace ElbrinExtra;
using Ints = std::vector<int>;
using Texts = std::vector<std::string>;

namespace {

template <class K, class V> std::vector<std::pair<K, V>> Entries(const OrderedMap<K, V>& map) {
  return {map.begin(), map.end()};
}

}  // namespace

TEST(Sequences, RatioOf) {
  const auto even = [](int i) { return i % 2 == 0; };
  EXPECT_EQ(RatioOf(Ints{1, 2, 3, 4}, even), 0.5f);
  EXPECT_EQ(RatioOf(Ints{1, 2, 3}, even, 2), 0.33f);
  EXPECT_EQ(RatioOf(Ints{2, 1, 1, 1, 1, 1, 1, 1}, even, 2), 0.12f);  // halves to even
  EXPECT_EQ(RatioOf(Ints{2}, nullptr), 0);
  EXPECT_TRUE(std::isnan(RatioOf(Ints(), even)));
  EXPECT_THROW(RatioOf(Ints{1}, even, 16), std::out_of_range);
}

TEST(Sequences, HasDuplicate) {
  EXPECT_TRUE(HasDuplicate(Texts{"a", "b", "a"}));
  EXPECT_FALSE(HasDuplicate(Texts{"a", "b"}));
  EXPECT_FALSE(HasDuplicate(Texts()));
}

TEST(Sequences, MatchFindsTheFirstPartnerInOrder) {
  const auto length = [](const std::string& text) { return text.size(); };
  const auto matches = Match(Texts{"zzz", "a", "zzz", "four"}, Texts{"x", "one", "two"}, length);
  EXPECT_EQ(Entries(matches),
            (std::vector<std::pair<std::string, std::string>>{{"zzz", "one"}, {"a", "x"}, {"four", ""}}));
  const std::vector<std::shared_ptr<int>> none(1);
  EXPECT_THROW(Match(none, none, [](const auto&) { return 0; }), std::invalid_argument);
}

TEST(Sequences, ChainPairGivesTheCurrentItemFirst) {
  const auto minus = [](int current, int previous) { return current - previous; };
  EXPECT_EQ(ChainPair(Ints{1, 3, 10}, minus), (Ints{2, 7}));
  EXPECT_EQ(ChainPair(Ints{1}, minus), Ints());
  EXPECT_EQ(ChainPair(Ints(), minus), Ints());
}

TEST(Sequences, SendToBack) {
  const Ints items{1, 2, 3, 4};
  EXPECT_EQ(SendToBack(items, 1), (Ints{2, 3, 4, 1}));
  EXPECT_EQ(SendToBack(items, 3), (Ints{4, 1, 2, 3}));
  for (const int count : {-1, 0, 4, 9}) EXPECT_EQ(SendToBack(items, count), items);
}

TEST(Sequences, Splits) {
  const Ints items{1, 2, 3, 4, 6, 7};
  const auto third = [](int i) { return i % 3 == 0; };
  EXPECT_EQ(SplitEvery(items, 4), (std::vector<Ints>{{1, 2, 3, 4}, {6, 7}}));
  EXPECT_EQ(SplitEvery(items, 3), (std::vector<Ints>{{1, 2, 3}, {4, 6, 7}}));
  EXPECT_EQ(SplitEvery(Ints{1, 2}, 0), (std::vector<Ints>{{1}, {2}}));
  EXPECT_TRUE(SplitEvery(Ints(), 3).empty());
  EXPECT_EQ(SplitWhere(items, third), (std::vector<Ints>{{1, 2}, {3, 4}, {6, 7}}));
  EXPECT_EQ(SplitWhere(Ints{3, 6}, third), (std::vector<Ints>{{3}, {6}}));
}

TEST(Sequences, LoopAcross) {
  EXPECT_EQ(LoopAcross(std::vector<Texts>{{"a1", "a2", "a3"}, {"b1"}, {}, {"c1", "c2"}}),
            (Texts{"a1", "b1", "c1", "a2", "c2", "a3"}));
  EXPECT_EQ(LoopAcross(std::vector<Texts>()), Texts());
}

TEST(Sequences, Flips) {
  OrderedMap<std::string, int> map;
  map["k3"] = 2;
  map["k1"] = 1;
  EXPECT_EQ(Entries(Flip(map)), (std::vector<std::pair<int, std::string>>{{2, "k3"}, {1, "k1"}}));
  map["k2"] = 2;
  EXPECT_THROW(Flip(map), std::invalid_argument);
  EXPECT_EQ(Entries(FlipSafe(map)), (std::vector<std::pair<int, std::string>>{{2, "k3"}, {1, "k1"}}));
  const auto last = [](const Texts& keys) { return keys.back(); };
  EXPECT_EQ(Entries(FlipSafe(map, last)), (std::vector<std::pair<int, std::string>>{{2, "k2"}, {1, "k1"}}));
}
