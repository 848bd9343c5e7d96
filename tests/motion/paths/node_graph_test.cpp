/*
 * Checks networks of OWNodes: their connections and change events, the searches of a group, and
 * the connector that joins two groups. Tests build small networks with Roads and compare nodes by
 * pointer. FindPath serves as the final check, since it shows whether a change of the graph can
 * really be travelled and in which direction. Connectors are spawned with their groups or nodes
 * already set.
 */
#include <gtest/gtest.h>

#include "motion/paths/OWNodeGroupConnector.h"
#include "motion/paths/OWNodeUtils.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "tests/motion/paths/Roads.h"

using namespace engine;
using namespace ElbrinExtra::Pathing;

namespace {

// Counts the change events of one node, so that tests can also see when a call changed nothing.
class Changes : public Object {
 public:
  explicit Changes(OWNode& node) { node.OnChanged.Add<&Changes::Count>(this); }
  int count = 0;

 private:
  void Count() { ++count; }
};

class NodeGraphTest : public testing::Test {
 protected:
  OWNodeGroupConnector* Link(const Roads& from, const Roads& to) {
    return game.Spawn<OWNodeGroupConnector>([&](OWNodeGroupConnector& connector) {
      connector.fromGroup = from.group;
      connector.toGroup = to.group;
    });
  }
  TestRuntime game;
};

}  // namespace

TEST_F(NodeGraphTest, ListsConnectionsOfItsOwnGroupFirst) {
  const Roads here({{0, 0, 0}, {5, 0, 0}}, {}), there({{9, 0, 0}}, {});
  Changes changes(*here[0]);
  here[0]->Connect(*there[0]);
  // Connecting twice is no change, so after the next line the count is 2, not 3.
  here[0]->Connect(*there[0]);
  here[0]->Connect(*here[1]);
  EXPECT_EQ(changes.count, 2);
  // The node of the own group comes first although it was connected last.
  EXPECT_EQ(here[0]->Connections(), (std::vector<OWNode*>{here[1], there[0]}));
  // No connection runs in this direction, so nothing is removed and the count rises just for the
  // next line.
  here[1]->Disconnect(*here[0]);
  here[0]->Disconnect(*there[0]);
  EXPECT_EQ(changes.count, 3);
  // A destroyed node disappears from the lists of those that led to it.
  Destroy(&here[1]->Owner());
  EXPECT_TRUE(here[0]->Connections().empty());
}

TEST_F(NodeGraphTest, SubdividesRoadsEvenly) {
  // Pieces may not be longer than the distance: 10 m at 3 m gives 4 pieces of 2.5 m and so 3 new
  // nodes. A distance of 0 adds none.
  for (const auto& [distance, added] : std::vector<std::pair<float, int>>{{3, 3}, {6, 1}, {10, 0}, {0, 0}}) {
    const Roads roads({{0, 0, 0}, {10, 0, 0}}, {{0, 1}, {1, 0}});
    roads.group->Subdivide(distance);
    // The two directions are separate connections, and each gets its own new nodes: 2 + 2 * 3 = 8
    // for the first case.
    EXPECT_EQ(roads.group->Nodes().size(), 2u + 2 * static_cast<std::size_t>(added)) << distance;
    const OWNode* next = roads[0]->Connections().at(0);
    EXPECT_TRUE(Near(next->Pos(), {10 / static_cast<float>(added + 1), 0, 0})) << distance;
    std::vector<OWNode*> path;
    EXPECT_TRUE(OWNodeUtils::FindPath(*roads[0], *roads[1], path));
    EXPECT_EQ(path.size(), 2u + static_cast<std::size_t>(added));
  }
}

TEST_F(NodeGraphTest, FindsNearNodesAndRoads) {
  const Roads roads({{0, 0, 0}, {10, 0, 0}, {20, 0, 0}, {4, 0, 9}}, {{0, 1}, {1, 2}}), empty({}, {});
  EXPECT_EQ(roads.group->GetNearestNode({6, 0, 1}), roads[1]);
  EXPECT_EQ(empty.group->GetNearestNode({}), nullptr);
  // The nearest point lies on a road and not just at a node: 2 m along the 10 m from node 1 to
  // node 2, hence the factor 0.2.
  const auto point = roads.group->GetNearestPoint({12, 0, 3});
  ASSERT_TRUE(point);
  EXPECT_TRUE(Near(point->position, {12, 0, 0}));
  EXPECT_EQ(point->segment, OWNodeSegment(roads[1], roads[2]));
  EXPECT_NEAR(point->factor, 0.2f, 1e-5f);
  EXPECT_FALSE(empty.group->GetNearestPoint({}));
  // Node 2 has no way out but one way in, so it is not free; node 3 has neither.
  EXPECT_EQ(roads.group->GetInternalFreeNodes(), std::vector<OWNode*>{roads[3]});
  const Roads beside({{30, 0, 0}, {21, 0, 0}}, {});
  // The own node comes first in the segment: x = 20 here and x = 21 there are 1 m apart.
  EXPECT_EQ(roads.group->GetShortestSegment(*beside.group), OWNodeSegment(roads[2], beside[1]));
  EXPECT_EQ(roads.group->GetShortestSegment(*empty.group), OWNodeSegment());
}

TEST_F(NodeGraphTest, ConnectorLinksTwoNetworksWhereTheyAreNearest) {
  // The nearest place on the southern road is (5, 0, 0), between its nodes, so the road has to be
  // split there.
  const Roads south({{0, 0, 0}, {10, 0, 0}}, {{0, 1}, {1, 0}}), north({{5, 0, 1}, {5, 0, 9}}, {{0, 1}});
  OWNodeGroupConnector* link = Link(south, north);
  EXPECT_TRUE(link->IsConnected());
  EXPECT_EQ(south.group->Nodes().size(), 3u);  // one new, in both directions of the road
  EXPECT_EQ(north.group->Nodes().size(), 2u);
  std::vector<OWNode*> path;
  EXPECT_TRUE(OWNodeUtils::FindPath(*south[1], *north[1], path));
  // The way is the southern end, the new node and both northern nodes.
  ASSERT_EQ(path.size(), 4u);
  EXPECT_TRUE(Near(path[1]->Pos(), {5, 0, 0}));
  // The link leads one way unless twoWay is set.
  EXPECT_FALSE(OWNodeUtils::FindPath(*north[0], *south[0], path));

  game.Step(0.1f);  // from its first frame on it follows both networks
  north.group->Owner().SetActive(false);
  EXPECT_FALSE(link->IsConnected());
  EXPECT_FALSE(OWNodeUtils::FindPath(*south[1], *north[1], path));
  north.group->Owner().SetActive(true);
  link->SetEnabled(false);
  link->SetEnabled(true);
  EXPECT_TRUE(OWNodeUtils::FindPath(*south[1], *north[1], path));
  // Linking again has not added a second node to the split road.
  EXPECT_EQ(south.group->Nodes().size(), 3u);
}

TEST_F(NodeGraphTest, ConnectorUsesTheNodesThatItNames) {
  const Roads south({{0, 0, 0}, {10, 0, 0}}, {{0, 1}});
  const Roads north({{0, 0, 1}, {0, 0, 9}, {0, 0, 20}}, {{0, 1}, {1, 2}});
  auto* link = game.Spawn<OWNodeGroupConnector>([&](OWNodeGroupConnector& connector) {
    // South[0] would be nearer to the northern group, but a named node takes precedence over the
    // search.
    connector.fromNode = south[1];
    connector.toGroup = north.group;
    connector.twoWay = true;
  });
  EXPECT_TRUE(link->IsConnected());
  EXPECT_TRUE(south[1]->IsConnected(*north[0]));
  EXPECT_TRUE(north[0]->IsConnected(*south[1]));
  Destroy(&north[0]->Owner());
  // With its nearest node gone, the link searches again and finds the next one, 9 m up the road.
  link->ResetConnection();
  EXPECT_TRUE(south[1]->IsConnected(*north[1]));
  // The temporary Roads goes away, but the group it spawned stays for the connector.
  EXPECT_FALSE(Link(south, Roads({{50, 0, 0}}, {}))->IsConnected());  // which has no roads
}
