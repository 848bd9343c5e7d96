/*
 * Answers queries about one road network: its segments, the node or place nearest to a position,
 * the shortest way to another network, its unlinked nodes. They start from LivingNodes, which
 * walks the cached list behind Nodes() and drops empty references. That list stays until
 * RefreshNodes resets it, so whoever adds or removes nodes must call that afterwards, as Subdivide
 * does.
 */
#include "motion/paths/OWNodeGroup.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "motion/paths/OWNodeUtils.h"

using namespace engine;

namespace ElbrinExtra::Pathing {

DESCRIBE(OWNodeGroup) { type.Method<&OWNodeGroup::Subdivide>("Subdivide"); }

std::vector<OWNode*> OWNodeGroup::LivingNodes() const {
  std::vector<OWNode*> living;
  for (const Ref<OWNode>& node : Nodes()) {
    if (node) living.push_back(node.Get());
  }
  return living;
}

// Targets are not tested here, so `second` may be an empty reference, and whoever reads its
// position has to check it first.
std::vector<OWNodeSegment> OWNodeGroup::SegmentsOf(const OWNode::List& (OWNode::*connections)() const) const {
  std::vector<OWNodeSegment> segments;
  for (OWNode* node : LivingNodes()) {
    for (const Ref<OWNode>& to : (node->*connections)()) segments.emplace_back(node, to);
  }
  return segments;
}

std::vector<OWNodeSegment> OWNodeGroup::IntraSegments() const {
  return SegmentsOf(&OWNode::IntraConnections);
}
std::vector<OWNodeSegment> OWNodeGroup::ExtraSegments() const {
  return SegmentsOf(&OWNode::ExtraConnections);
}
std::vector<OWNodeSegment> OWNodeGroup::Segments() const {
  std::vector<OWNodeSegment> segments = IntraSegments();
  const std::vector<OWNodeSegment> extra = ExtraSegments();
  segments.insert(segments.end(), extra.begin(), extra.end());
  return segments;
}

OWNode* OWNodeGroup::GetNearestNode(glm::vec3 from) const {
  const std::vector<OWNode*> nodes = LivingNodes();
  const auto distance = [from](const OWNode* node) {
    return glm::dot(node->Pos() - from, node->Pos() - from);
  };
  const auto nearest = std::min_element(nodes.begin(), nodes.end(), [&](const OWNode* a, const OWNode* b) {
    return distance(a) < distance(b);
  });
  return nearest == nodes.end() ? nullptr : *nearest;
}

std::optional<OWNodeGroup::NearestPoint> OWNodeGroup::GetNearestPoint(glm::vec3 from) const {
  return Math3DUtils::GetNearestPositionOnSegments(
      from, LivingNodes(),
      [](OWNode* node) {
        std::vector<OWNodeSegment> segments;
        for (const Ref<OWNode>& to : node->IntraConnections()) {
          if (to) segments.emplace_back(node, to);
        }
        return segments;
      },
      [](const Ref<OWNode>& node) { return node->Pos(); });
}

// An empty `shortest.first` means that no pair was taken yet, which lets the first pair through
// although `best` starts at 0. If one group has no nodes, the segment stays empty.
OWNodeSegment OWNodeGroup::GetShortestSegment(const OWNodeGroup& g2) const {
  OWNodeSegment shortest;
  float best = 0;
  const std::vector<OWNode*> others = g2.LivingNodes();
  for (OWNode* a : LivingNodes()) {
    for (OWNode* b : others) {
      const glm::vec3 way = b->Pos() - a->Pos();
      if (shortest.first && glm::dot(way, way) >= best) continue;
      best = glm::dot(way, way);
      shortest = {a, b};
    }
  }
  return shortest;
}

// `reached` holds the targets of this group's own nodes, so a node to which only another group
// leads still counts as free.
std::vector<OWNode*> OWNodeGroup::GetInternalFreeNodes() const {
  std::vector<OWNode*> free = LivingNodes(), reached;
  for (const OWNode* node : free) node->AppendConnections(reached);
  std::erase_if(free, [&reached](const OWNode* node) {
    return !node->Connections().empty() || std::find(reached.begin(), reached.end(), node) != reached.end();
  });
  return free;
}

void OWNodeGroup::Subdivide(float distance) {
  // The roads are copied first, since splitting them changes the connections that this loop reads.
  // A two-way road is listed once for each direction, and each gets nodes of its own.
  std::vector<std::pair<OWNode*, OWNode*>> roads;
  for (OWNode* node : LivingNodes()) {
    for (OWNode* to : node->Connections()) roads.emplace_back(node, to);
  }
  for (const auto& [from, to] : roads) OWNodeUtils::Subdivide(*from, *to, distance);
  RefreshNodes();
}

}  // namespace ElbrinExtra::Pathing
