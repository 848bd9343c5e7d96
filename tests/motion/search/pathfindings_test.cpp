#include "motion/search/Pathfindings.h"

#include <gtest/gtest.h>

#include <map>
#include <string>

#include "tests/TestRuntime.h"

using namespace ElbrinExtra::Pathing;

namespace {

/// Nodes with names of one letter: "A>B:2" is a road from A to B that costs 2.
class PathfindingsTest : public testing::Test {
 protected:
  void Roads(const std::vector<std::string>& roads) {
    for (const std::string& road : roads) {
      neighbors[road[0]].push_back(road[2]);
      costs[{road[0], road[2]}] = std::stof(road.substr(4));
    }
  }
  std::string Way(char from, char to) {
    std::vector<char> path{'?'};
    const bool found = Pathfindings::AStar(
        from, to, [this](char node) { return neighbors[node]; },
        [this](char a, char b) {
          return costs[{a, b}];
        },
        Pathfindings::NoEstimate(), path);
    EXPECT_EQ(found, !path.empty());
    return {path.begin(), path.end()};
  }

  TestRuntime game;
  std::map<char, std::vector<char>> neighbors;
  std::map<std::pair<char, char>, float> costs;
};

}  // namespace

TEST(PriorityQueue, GivesTheLowestFirstAndEqualOnesInTheirOrder) {
  PriorityQueue<char> queue;
  for (const auto& [item, priority] : std::map<char, float>{{'a', 2}, {'b', 1}, {'c', 2}, {'d', 1}, {'e', 3}})
    queue.Enqueue(item, priority);
  std::string order;
  while (!queue.IsEmpty()) order += queue.Dequeue();
  EXPECT_EQ(order, "bdace");
  EXPECT_EQ(queue.Dequeue(), '\0');
}

TEST_F(PathfindingsTest, FindsTheCheapestWay) {
  Roads({"A>B:1", "B>D:5", "A>C:2", "C>D:2", "D>E:1", "A>E:9", "E>A:1"});
  EXPECT_EQ(Way('A', 'E'), "ACDE");
  EXPECT_EQ(Way('E', 'D'), "EACD");
  EXPECT_EQ(Way('A', 'A'), "A");
  EXPECT_EQ(Way('A', 'X'), "");
}

TEST_F(PathfindingsTest, TakesTheFirstOfEquallyCheapWays) {
  Roads({"A>C:1", "A>B:1", "B>D:1", "C>D:1"});
  EXPECT_EQ(Way('A', 'D'), "ACD");
}

TEST_F(PathfindingsTest, CountsStepsWithoutCosts) {
  Roads({"A>B:1", "B>C:1", "C>D:1", "A>E:9", "E>D:9"});
  std::vector<char> path;
  EXPECT_TRUE(Pathfindings::ShortestPath(
      'A', [](char node) { return node >= 'D' && node != 'E'; },
      [this](char node) { return neighbors[node]; }, Pathfindings::UnitCost(), Pathfindings::NoEstimate(),
      path));
  EXPECT_EQ(std::string(path.begin(), path.end()), "AED");
}

TEST_F(PathfindingsTest, LeadsToNoMissingNode) {
  const int start = 0;
  std::vector<const int*> path;
  EXPECT_FALSE(Pathfindings::AStar(
      &start, nullptr, [](const int*) { return std::vector<const int*>{nullptr}; }, Pathfindings::UnitCost(),
      Pathfindings::NoEstimate(), path));
}
