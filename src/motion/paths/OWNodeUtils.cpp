/*
 * Searches the node graph, splits its roads with new nodes, and finds where roads come nearest to
 * a node or to another group. New nodes are spawned beside the road's first node. Insert resets
 * the cached node lists of the groups at both ends, whereas Subdivide leaves that to its caller.
 */
#include "motion/paths/OWNodeUtils.h"

#include "engine/base/Numbers.h"
#include "motion/paths/OWNodeGroup.h"
#include "motion/search/Pathfindings.h"

using namespace engine;

namespace ElbrinExtra::Pathing {

bool OWNodeUtils::FindPath(OWNode& from, OWNode& to, std::vector<OWNode*>& path) {
  // Squares favour many short steps: one of 10 costs 100, two of 5 cost 50. The squared straight
  // distance would therefore overrate what remains and could miss the cheapest way, so the search
  // runs without an estimate.
  const auto cost = [](const OWNode* a, const OWNode* b) {
    return glm::dot(a->Pos() - b->Pos(), a->Pos() - b->Pos());
  };
  return Pathfindings::AStar(
      &from, &to, [](const OWNode* node) { return node->Connections(); }, cost, Pathfindings::NoEstimate(),
      path);
}

namespace {

/// Beside `from`, so in the same group.
OWNode& SpawnNode(const OWNode& from, glm::vec3 pos) {
  Transform* parent = from.Owner().Parent();
  Transform* object = parent ? Spawn("OWNode", parent) : Spawn("OWNode", *from.Owner().GetScene());
  object->SetPosition(pos);
  return *object->Add<OWNode>();
}

}  // namespace

void OWNodeUtils::Subdivide(OWNode& from, OWNode& to, float maxStepDistance) {
  // Written as a negation so that NaN is turned away along with zero and negative values.
  if (!(maxStepDistance > 0)) return;
  const glm::vec3 start = from.Pos(), end = to.Pos();
  // A road of 10 with steps of at most 4 gives 3 pieces, hence two new nodes, at 1/3 and 2/3.
  // Below 2 pieces the road is short enough and stays.
  const int count = ToInt(std::ceil(glm::distance(start, end) / maxStepDistance));
  if (count < 2) return;
  from.Disconnect(to);
  OWNode* last = &from;
  for (int i = 1; i < count; ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(count);
    OWNode& node = SpawnNode(from, glm::mix(start, end, part));
    last->Connect(node);
    last = &node;
  }
  last->Connect(to);
}

OWNode& OWNodeUtils::Insert(OWNode& from, OWNode& to, glm::vec3 pos) {
  OWNode& node = SpawnNode(from, pos);
  Insert(from, to, node);
  return node;
}

void OWNodeUtils::Insert(OWNode& from, OWNode& to, OWNode& toInsert) {
  from.Disconnect(to);
  from.Connect(toInsert);
  toInsert.Connect(to);
  // A road back is led through the same node, so both directions still share one line.
  if (to.IsConnected(from)) {
    to.Disconnect(from);
    to.Connect(toInsert);
    toInsert.Connect(from);
  }
  // The two ends may belong to different groups, and an end may have none.
  for (const OWNode* node : {&from, &to}) {
    if (OWNodeGroup* group = node->Group()) group->RefreshNodes();
  }
}

OWNodeGroupConnection OWNodeUtils::FindShortestConnection(OWNodeGroup& fromGroup, OWNodeGroup& toGroup) {
  OWNodeGroupConnection shortest;
  float best = 0;
  const std::vector<OWNodeSegment> others = toGroup.IntraSegments();
  for (const OWNodeSegment& a : fromGroup.IntraSegments()) {
    // IntraSegments passes on empty targets, whose position cannot be read.
    if (!a.second) continue;
    for (const OWNodeSegment& b : others) {
      if (!b.second) continue;
      const auto found =
          Math3DUtils::SegmentsShortestPath(a.first->Pos(), a.second->Pos(), b.first->Pos(), b.second->Pos());
      // Until a first pair is stored `shortest` is not valid, so the 0 in `best` does not count as
      // a result.
      if (shortest.IsValid() && found.distanceSquared >= best) continue;
      best = found.distanceSquared;
      shortest = {{&fromGroup, a, found.r1}, {&toGroup, b, found.r2}};
    }
  }
  return shortest;
}

OWNodePoint OWNodeUtils::FindNearestPoint(const OWNode& n, OWNodeGroup& g) {
  const auto nearest = g.GetNearestPoint(n.Pos());
  return nearest ? OWNodePoint(&g, nearest->segment, nearest->factor) : OWNodePoint();
}

}  // namespace ElbrinExtra::Pathing
