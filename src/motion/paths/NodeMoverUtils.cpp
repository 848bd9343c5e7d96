/*
 * Keeps one shared record of who rides on each piece of road and who has reserved which, and
 * searches for ways around the reserved ones. Movers enter a piece with RideOn and leave it with
 * RideOff, while Occupy and Release change the reservations and raise the roads version, which
 * tells that a way found earlier may be out of date. Pieces have a direction: a reservation from A
 * to B leaves the way from B to A open. It counts only as long as its mover lives.
 */
#include "motion/paths/NodeMoverUtils.h"

#include <algorithm>
#include <unordered_map>

#include "motion/paths/NodeMover.h"
#include "motion/search/Pathfindings.h"
#include "utility/core/MakeRoom.h"

using namespace engine;

namespace ElbrinExtra::Pathing {
namespace {

struct SegmentHash {
  std::size_t operator()(const OWNodeSegment& seg) const {
    const std::hash<Ref<OWNode>> hash;
    // The factor makes the order of the nodes matter, so that the two directions of a road do not
    // share a hash by design.
    return hash(seg.first) * 31 + hash(seg.second);
  }
};

struct Traffic {
  std::unordered_map<OWNodeSegment, NodeMoverUtils::Riders, SegmentHash> riders;
  std::vector<std::pair<OWNodeSegment, Ref<NodeMover>>> occupancy;  // some movers may have ended
  NodeMoverUtils::Riders wide;
  std::vector<OWNode*> neighbors;  // of the node from which a search looks around

  /// Who has reserved the piece and still lives.
  const NodeMover* OccupantOf(const OWNodeSegment& seg) const {
    for (const auto& [reserved, mover] : occupancy) {
      if (reserved == seg && mover) return mover.Get();
    }
    return nullptr;
  }
};
Traffic& Roads() { return Static<Traffic>(); }

}  // namespace

bool NodeMoverUtils::FindPath(OWNode* from, OWNode* to, std::vector<OWNode*>& path) {
  path.clear();
  if (!from || !to) return false;
  Traffic& roads = Roads();
  // Each call overwrites the same list, which saves an allocation per node. The result is good
  // only until the next call, so two searches must not run inside one another.
  const auto neighborsOf = [&roads](OWNode* node) -> const std::vector<OWNode*>& {
    roads.neighbors.clear();
    node->AppendConnections(roads.neighbors);
    if (!roads.occupancy.empty()) {
      std::erase_if(roads.neighbors, [&](OWNode* next) { return roads.OccupantOf({node, next}); });
    }
    return roads.neighbors;
  };
  const auto cost = [](const OWNode* a, const OWNode* b) { return glm::distance(a->Pos(), b->Pos()); };
  return Pathfindings::AStar(from, to, neighborsOf, cost, Pathfindings::NoEstimate(), path);
}

float NodeMoverUtils::FindPathLength(OWNode* from, OWNode* to) {
  std::vector<OWNode*> path;
  if (!FindPath(from, to, path)) return -1;
  float sum = 0;
  for (std::size_t i = 1; i < path.size(); ++i) {
    const glm::vec3 step = path[i]->Pos() - path[i - 1]->Pos();
    // Steps of 3 and 4 metres give 9 + 16 = 25, not 7. A way of a single node gives 0.
    sum += glm::dot(step, step);
  }
  return sum;
}

// Tries the nodes from near to far, with a whole search for each until one succeeds. The list is a
// copy, so sorting it leaves the caller's order alone. It must hold no null, because the sorting
// reads every position.
OWNode* NodeMoverUtils::FindNearestPathableNode(glm::vec3 position, OWNode* target,
                                                std::vector<OWNode*> nodes) {
  const auto distance = [position](const OWNode* node) {
    return glm::dot(node->Pos() - position, node->Pos() - position);
  };
  std::stable_sort(nodes.begin(), nodes.end(),
                   [&](const OWNode* a, const OWNode* b) { return distance(a) < distance(b); });
  std::vector<OWNode*> path;
  const auto found =
      std::find_if(nodes.begin(), nodes.end(), [&](OWNode* node) { return FindPath(node, target, path); });
  return found == nodes.end() ? nullptr : *found;
}

// ---- riders

const NodeMoverUtils::Riders* NodeMoverUtils::GetRiders(const OWNodeSegment& seg) {
  const auto found = Roads().riders.find(seg);
  return found == Roads().riders.end() ? nullptr : &found->second;
}

void NodeMoverUtils::RideOn(NodeMover& mover, const OWNodeSegment& seg) {
  // Some pieces have ended with their world.
  MakeRoom(Roads().riders, [](const auto& piece) { return !piece.first.first || !piece.first.second; });
  // The first rider creates the list here. Ended riders go before the new one is added, and nobody
  // is entered twice.
  Riders& riders = Roads().riders[seg];
  std::erase(riders, nullptr);
  if (std::find(riders.begin(), riders.end(), &mover) == riders.end()) riders.push_back(&mover);
}

void NodeMoverUtils::RideOff(NodeMover& mover, const OWNodeSegment& seg) {
  const auto found = Roads().riders.find(seg);
  // The list stays even when it is empty, since a mover may still hold the pointer that GetRiders
  // gave it.
  if (found != Roads().riders.end()) std::erase(found->second, &mover);
}

NodeMoverUtils::Riders& NodeMoverUtils::WideMovers() { return Roads().wide; }

// ---- reserved pieces

bool NodeMoverUtils::Occupy(NodeMover& mover, const OWNodeSegment& seg) {
  // This also refuses the mover that holds the piece already.
  if (IsOccupied(seg)) return false;
  // What is left for this piece can only belong to ended movers. Without them there is one entry
  // for each piece, and Release can erase by the piece alone.
  std::erase_if(Roads().occupancy, [&seg](const auto& entry) { return entry.first == seg; });
  Roads().occupancy.emplace_back(seg, &mover);
  OWNode::MarkRoadsChanged();
  return true;
}

bool NodeMoverUtils::Release(NodeMover& mover, const OWNodeSegment& seg) {
  if (!IsOccupied(seg, mover)) return false;
  std::erase_if(Roads().occupancy, [&seg](const auto& entry) { return entry.first == seg; });
  OWNode::MarkRoadsChanged();
  return true;
}

bool NodeMoverUtils::IsOccupied(const OWNodeSegment& seg) { return Roads().OccupantOf(seg); }
bool NodeMoverUtils::IsOccupied(const OWNodeSegment& seg, const NodeMover& mover) {
  return Roads().OccupantOf(seg) == &mover;
}

std::vector<OWNodeSegment> NodeMoverUtils::OccupiedSegments() {
  std::vector<OWNodeSegment> segments;
  for (const auto& [seg, mover] : Roads().occupancy) {
    if (mover) segments.push_back(seg);
  }
  return segments;
}

std::vector<OWNode*> NodeMoverUtils::GetOccupiedConnections(const OWNode& from) {
  std::vector<OWNode*> nodes;
  for (const OWNodeSegment& seg : OccupiedSegments()) {
    // The far node may have ended while the reservation is still there.
    if (seg.first.Get() == &from && seg.second) nodes.push_back(seg.second.Get());
  }
  return nodes;
}

}  // namespace ElbrinExtra::Pathing
