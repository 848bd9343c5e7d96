/*
 * Bakes a small map of nodes and edges into data that can be searched, and checks the paths found
 * in it. The fixture places the nodes and lists the edges with a duplicate and an empty end among
 * them. Each test calls Bake(), translates its nodes with Find() and asks for paths with that
 * data. The last test checks the key of two nodes on its own.
 */
#include "motion/navigation/GraphMap.h"

#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra::GraphNav;

namespace {

/// a - b - c on a line, and d alone.
struct Roads : testing::Test {
  Roads() {
    map = game.Spawn<GraphMap>("roads");
    const float places[]{0, 3, 10, 20};
    for (int i = 0; i < 4; ++i) {
      nodes[i] = Spawn("node", &map->Owner())->Add<Node>();
      nodes[i]->Owner().SetPosition({places[i], 0, 0});
    }
    // Besides b-c and a-b the list holds a-b the other way round and an edge without an end, so
    // two edges remain.
    map->edges = {{nodes[1], nodes[2]}, {nodes[0], nodes[1]}, {nodes[1], nodes[0]}, {nodes[0], nullptr}};
  }
  TestRuntime game;
  GraphMap* map;
  Node* nodes[4];
};

}  // namespace

TEST_F(Roads, LeadBothWays) {
  const auto data = map->Bake();
  ASSERT_EQ(data->edges().size(), 2u) << "a road that is named twice is one";
  // This is a-b, with 3, although b-c was named first.
  EXPECT_FLOAT_EQ(data->edges()[0].length, 3);
  const NodeData *a = data->Find(nodes[0]), *c = data->Find(nodes[2]);
  const auto path = data->GetPath(a, c);
  ASSERT_TRUE(path);
  EXPECT_EQ(path->nodes, (std::vector{a, data->Find(nodes[1]), c}));
  // Both directions share one path; the node given to GetProcessedPath() decides at which end its
  // points begin.
  EXPECT_EQ(data->GetPath(c, a), path);
  EXPECT_FLOAT_EQ(path->GetProcessedPath(a).length(), 10);
  EXPECT_TRUE(Near(path->GetProcessedPath(a).points()[0].pos, {0, 0, 0}));
  EXPECT_TRUE(Near(path->GetProcessedPath(c).points()[0].pos, {10, 0, 0}));
  EXPECT_FLOAT_EQ(data->GetPath(a, a)->GetProcessedPath(true).length(), 0);
  EXPECT_EQ(data->Find(c), nodes[2]);
}

TEST_F(Roads, DoNotReachEverybody) {
  Node* outside = game.Spawn<Node>("outside");
  // This node is not below the map's object, so the edge is left out with a message and the rest
  // is still baked.
  map->edges.push_back({nodes[0], outside});
  const auto data = map->Bake(), other = map->Bake();
  EXPECT_TRUE(game.HasLogged("An edge leads to a node outside the map"));
  EXPECT_EQ(data->edges().size(), 2u);
  // Two nodes of the map without a connection are an ordinary answer: no path and no message.
  EXPECT_FALSE(data->GetPath(data->Find(nodes[0]), data->Find(nodes[3])));
  EXPECT_FALSE(game.HasLogged("Either node are not in the map"));
  // Node data belongs to the bake it came from. Data from a second bake of the same map counts as
  // foreign.
  EXPECT_FALSE(data->GetPath(data->Find(nodes[0]), other->Find(nodes[1])));
  EXPECT_TRUE(game.HasLogged("Either node are not in the map"));
}

TEST(NodePair, HasNoOrder) {
  const NodeData a, b, c;
  // Finding {b, a} under {a, b} needs both the hash and the comparison to ignore the order.
  const std::unordered_map<NodePair, int> lengths{{{&a, &b}, 5}};
  EXPECT_EQ(lengths.at({&b, &a}), 5);
  EXPECT_FALSE(lengths.contains({&a, &c}));
  EXPECT_EQ((NodePair{&a, &b}.GetOther(&b)), &a);
  EXPECT_EQ((NodePair{&a, &b}.GetOther(&c)), nullptr);
}
