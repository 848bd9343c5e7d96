/*
 * Checks random choice in its two forms: drawn from a generator, or fixed by a text made from each
 * item. Generator tests count hits against the expected share. Seed tests demand exact orders,
 * since the same texts have to give the same order on each run and platform.
 */
#include "utility/core/RandomPicks.h"

#include <gtest/gtest.h>

#include <list>
#include <map>
#include <string>

#include "utility/core/EnumChanceDistribution.h"
#include "utility/core/WeightedList.h"

using namespace ElbrinExtra;
using Texts = std::vector<std::string>;

namespace {

std::string Itself(const std::string& text) { return text; }

}  // namespace

TEST(RandomPicks, UniformPicksReachAllItemsAndDrawNothingForNone) {
  engine::Random random(3);
  const std::list<int> items{1, 2, 3};
  std::map<int, int> hits;
  for (int i = 0; i < 3000; ++i) ++hits[GetRandom(items, random)];
  for (const int item : items) EXPECT_NEAR(hits[item], 1000, 150);

  // A copy of the generator shows whether a pick from nothing uses up a number, which would shift
  // each later draw.
  engine::Random untouched = random;
  EXPECT_EQ(GetRandom(Texts(), random), "");
  EXPECT_EQ(random.Next(), untouched.Next());
}

TEST(RandomPicks, SeedTextsGiveOneOrderEverywhere) {
  const Texts items{"a", "b", "c"};
  EXPECT_EQ(SeededShuffle(items, Itself), (Texts{"c", "b", "a"}));
  // A single pick is the first of the shuffled order and several are its beginning. A negative
  // count gives none, and one too large gives them all.
  EXPECT_EQ(GetRandom(items, Itself), "c");
  EXPECT_EQ(GetRandom(items, 2, Itself), (Texts{"c", "b"}));
  EXPECT_EQ(GetRandom(items, -1, Itself), Texts());
  EXPECT_EQ(GetRandom(items, 9, Itself), (Texts{"c", "b", "a"}));
  // The place picks the seed: a gets "b", b gets "c" and c gets "a". The order above puts seed "c"
  // first, so item b wins.
  EXPECT_EQ(GetRandom(items, [](const std::string&, int place) { return std::string(1, "bca"[place]); }),
            "b");
  // Equal seeds keep the order.
  EXPECT_EQ(SeededShuffle(items, [](const std::string&) { return "x"; }), items);
}

TEST(RandomPicks, WithoutASeedTextTheHashCodeServes) {
  const std::vector<int> items{17, 4, 23};
  const auto text = [](int item) { return std::to_string(item); };
  EXPECT_EQ(SeededShuffle(items, nullptr), SeededShuffle(items, text));
  // The place is written after the item, so 17 at place 0 has the seed text 170.
  EXPECT_EQ(GetRandom(items, PlacedSeedFunction<int>()), GetRandom(items, [](int item, int place) {
              return std::to_string(item) + std::to_string(place);
            }));
}

TEST(RandomPicks, NothingHasNoOrder) {
  const Texts none;
  // Forms that return a list tell an empty input apart as nullopt, while a single pick gives the
  // default value.
  EXPECT_EQ(SeededShuffle(none, Itself), std::nullopt);
  EXPECT_EQ(GetRandom(none, 2, Itself), std::nullopt);
  EXPECT_EQ(RandomShuffle(none), std::nullopt);
  EXPECT_EQ(GetRandom(none, Itself), "");
}

TEST(RandomPicks, ShufflesKeepAllItems) {
  engine::Random random(5);
  std::vector<int> items(50);
  for (int i = 0; i < 50; ++i) items[i] = i;
  auto first = RandomShuffle(items, random).value(), second = RandomShuffle(items, random).value();
  EXPECT_NE(first, items);
  EXPECT_NE(first, second);
  std::ranges::sort(first);
  EXPECT_EQ(first, items);
}

TEST(RandomPicks, WeightsDecideHowOften) {
  engine::Random random(11);
  const std::vector<std::pair<std::string, float>> items{{"a", 1}, {"none", 0}, {"b", 3}};
  const WeightedList<std::string> list(items);
  std::map<std::string, int> hits;
  for (int i = 0; i < 2000; ++i) {
    ++hits[BasicGenerator::GetWeightedRandom(items, random)];
    ++hits[list.GetRandom(random)];
  }
  // Each round picks twice, so 4000 picks are split 1 to 3, and weight 0 is never hit.
  EXPECT_NEAR(hits["a"], 1000, 150);
  EXPECT_NEAR(hits["b"], 3000, 150);
  EXPECT_EQ(hits["none"], 0);
}

TEST(RandomPicks, WeightsThatAddUpToNothing) {
  const std::vector<std::pair<std::string, float>> zeros{{"a", 0}, {"b", 0}}, none;
  // With only zero weights the function gives the first item, but WeightedList gives the default
  // value.
  EXPECT_EQ(BasicGenerator::GetWeightedRandom(zeros), "a");
  EXPECT_EQ(BasicGenerator::GetWeightedRandom(none), "");
  EXPECT_EQ(WeightedList<std::string>(zeros).GetRandom(), "");
}

// The total is summed more precisely than the running sum, which can stay below it.
TEST(RandomPicks, AWeightedPickAlwaysHits) {
  // Above 2^24 a float cannot hold odd numbers, so a running sum that adds 1 stays at 16777216
  // while the exact total is 16778216. About 12 of the 200000 draws fall in that gap. They have to
  // hit an item of weight 1, not run off the end or reach the last one of weight 0.
  std::vector<std::pair<int, float>> items{{1, 16777216.0f}};
  for (int i = 0; i < 1000; ++i) items.emplace_back(2, 1.0f);
  items.emplace_back(3, 0.0f);
  engine::Random random(1);
  int last = 0;
  for (int i = 0; i < 200000; ++i) {
    const int hit = BasicGenerator::GetWeightedRandom(items, random);
    ASSERT_TRUE(hit == 1 || hit == 2);
    if (hit == 2) ++last;
  }
  EXPECT_GT(last, 0);
}

TEST(WeightedList, SharesTheMapItIsGiven) {
  const auto weights = std::make_shared<OrderedMap<std::string, float>>();
  // The list holds the same map, so an entry added afterwards counts in both the pick and the sum.
  const WeightedList<std::string> list(weights);
  (*weights)["later"] = 2;
  EXPECT_EQ(list.GetRandom(), "later");
  EXPECT_EQ(list.SumWeight(), 2);
  const std::vector<std::pair<std::string, float>> twice{{"a", 1}, {"a", 2}};
  // Pairs are put into a map, so a repeated key is refused.
  EXPECT_THROW(WeightedList<std::string>{twice}, std::invalid_argument);
}

TEST(EnumChanceDistribution, AddsChancesUp) {
  EnumChanceDistribution<char> chances;
  chances.fulfill = true;
  // Without keys even fulfill has nothing to give but the fallback.
  EXPECT_EQ(chances.Evaluate(0, '-'), '-');
  chances.keys = {'A', 'B', 'C'};
  // C has no chance of its own. The sums are 0.25 and 0.75, and a roll equal to a sum still
  // belongs to that key. 0.8 lies past both, so it gives the last key with fulfill and the
  // fallback without.
  chances.values = {0.25f, 0.5f};
  for (const bool fulfill : {false, true}) {
    chances.fulfill = fulfill;
    EXPECT_EQ(chances.Evaluate(0.25f, '-'), 'A');
    EXPECT_EQ(chances.Evaluate(0.75f, '-'), 'B');
    EXPECT_EQ(chances.Evaluate(0.8f, '-'), fulfill ? 'C' : '-');
  }
}
