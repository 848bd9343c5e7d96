/*
 * Freezes scene nodes and edges into a map of positions, lengths and neighbors, and finds ways
 * over it with A*. The constructor makes a NodeData for each node, resolves the edges to these,
 * sorts them by length and then fills the neighbor lists. The addresses of the NodeData are the
 * keys of the other tables and are also what paths hold, so the nodes of a path may be used only
 * while the map lives. GetPath keeps each way it finds under its pair of ends.
 */
#include "motion/navigation/GraphMap.h"

#include <glm/geometric.hpp>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "motion/paths/LinearPath.h"
#include "motion/search/Pathfindings.h"
#include "utility/core/MathExtensions.h"

namespace ElbrinExtra::GraphNav {

DESCRIBE(Node) {}
DESCRIBE(Edge) {
  type.Field<&Edge::node1>("node1");
  type.Field<&Edge::node2>("node2");
}
DESCRIBE(GraphMap) { type.Field<&GraphMap::edges>("edges"); }

const NodeData* NodePair::GetOther(const NodeData* of) const {
  return of == node1 ? node2 : of == node2 ? node1 : nullptr;
}

bool NodePair::operator==(const NodePair& other) const {
  // Must agree with the hash, which adds both pointers and so is the same in either order.
  return (node1 == other.node1 && node2 == other.node2) || (node1 == other.node2 && node2 == other.node1);
}

// ---- ways

namespace {

Pathing::ProcessedLinearPath Along(std::vector<const NodeData*> nodes, bool reversed) {
  // The vector came by value, so turning it round leaves the caller's nodes as they are.
  if (reversed) std::reverse(nodes.begin(), nodes.end());
  Pathing::LinearPath line;
  for (const NodeData* node : nodes) line.points.push_back(node->position);
  return Pathing::ProcessedLinearPath(line);
}

}  // namespace

// The lines are built from this->nodes, since the parameter of that name has been moved from.
// Members are built in order of declaration, so nodes has to stay declared before them.
GraphPath::GraphPath(const NodeData* n1, const NodeData* n2, std::vector<const NodeData*> nodes)
    : n1(n1),
      n2(n2),
      nodes(std::move(nodes)),
      processed12(Along(this->nodes, false)),
      processed21(Along(this->nodes, true)) {}

// ---- maps

GraphMapData::GraphMapData(const std::vector<Node*>& nodes, const std::vector<Edge>& edges) {
  for (Node* node : nodes) {
    // A node listed twice would otherwise get a second NodeData.
    if (nodes_.contains(node)) continue;
    auto data = std::make_unique<NodeData>(node->Owner().Position());
    // The key is taken before the pointer is moved; the move leaves the NodeData at its address.
    const NodeData* key = nodes_[node] = data.get();
    places_[key] = {std::move(data), node, {}};
  }
  for (const Edge& edge : edges) {
    if (!edge.node1 || !edge.node2) continue;
    const NodePair pair{Find(edge.node1.Get()), Find(edge.node2.Get())};
    if (!pair.node1 || !pair.node2) {
      engine::LogError("An edge leads to a node outside the map",
                       pair.node1 ? edge.node2.Get() : edge.node1.Get());
      continue;
    }
    const float length = glm::distance(pair.node1->position, pair.node2->position);
    // The insertion fails for a pair already there in either order, so of two edges between the
    // same nodes the first is kept.
    if (lengths_.emplace(pair, length).second) edges_.push_back({pair, length});
  }
  // Has to come before the neighbor lists are filled, as they take their order from it. Edges of
  // equal length keep the order in which they were given.
  std::stable_sort(edges_.begin(), edges_.end(),
                   [](const EdgeData& a, const EdgeData& b) { return CompareEdge(&a, &b) < 0; });
  for (const auto& [pair, length] : edges_) {
    places_[pair.node1].neighbors.push_back(pair.node2);
    places_[pair.node2].neighbors.push_back(pair.node1);
  }
}

int GraphMapData::CompareEdge(const EdgeData* x, const EdgeData* y) {
  if (!x || !y) return (x != nullptr) - (y != nullptr);
  // Lengths 2 and 5 give 0 - 1 = -1, and equal ones give 0.
  return (x->length > y->length) - (x->length < y->length);
}

const NodeData* GraphMapData::Find(const Node* node) const {
  const auto found = nodes_.find(const_cast<Node*>(node));
  return found == nodes_.end() ? nullptr : found->second;
}

Node* GraphMapData::Find(const NodeData* node) const {
  const auto found = places_.find(node);
  return found == places_.end() ? nullptr : found->second.node.Get();
}

std::vector<const NodeData*> GraphMapData::GetNeighbors(const NodeData* n) const {
  return places_.at(n).neighbors;
}

float GraphMapData::TraverseCost(const NodeData* curr, const NodeData* next) const {
  // Throws std::out_of_range for two nodes that no edge joins, so ask only for neighbors.
  return lengths_.at({curr, next});
}

float GraphMapData::ManhattanDistance(const NodeData* n1, const NodeData* n2) {
  return MathExtensions::ManhattanLength(n2->position - n1->position);
}

std::shared_ptr<const GraphPath> GraphMapData::GetPath(const NodeData* n1, const NodeData* n2) {
  if (!places_.contains(n1) || !places_.contains(n2)) {
    engine::LogError("Either node are not in the map");
    return nullptr;
  }
  const auto known = cachedPaths_.find({n1, n2});
  // The kept way may have been searched from n2 to n1. GetProcessedPath with the starting node
  // picks the right direction.
  if (known != cachedPaths_.end()) return known->second;
  std::vector<const NodeData*> way;
  const bool isFound = Pathing::Pathfindings::AStar(
      n1, n2, [this](const NodeData* node) { return GetNeighbors(node); },
      [this](const NodeData* from, const NodeData* to) { return TraverseCost(from, to); }, &ManhattanDistance,
      way);
  // A failure is not kept, so the next call searches again.
  if (!isFound) return nullptr;
  return cachedPaths_[{n1, n2}] = std::make_shared<GraphPath>(n1, n2, way);
}

std::shared_ptr<GraphMapData> GraphMap::Bake() const {
  return std::make_shared<GraphMapData>(Owner().GetAllInChildren<Node>(true), edges);
}

}  // namespace ElbrinExtra::GraphNav
