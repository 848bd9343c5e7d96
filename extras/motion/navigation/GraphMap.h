#pragma once
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "motion/paths/ProcessedLinearPath.h"

namespace ElbrinExtra::GraphNav {

/// A place where roads meet, or end.
class Node : public engine::Component {
  DESCRIBED(Node, engine::Component)
};

/// A node of a map, at the place where it stood when that was made. It lives as long as the map.
struct NodeData {
  glm::vec3 position{0};
};

/// Two nodes in any order.
struct NodePair {
  const NodeData *node1 = nullptr, *node2 = nullptr;

  /// Null for a node that is not one of them.
  const NodeData* GetOther(const NodeData* of) const;
  bool operator==(const NodePair& other) const;
};

}  // namespace ElbrinExtra::GraphNav

template <> struct std::hash<ElbrinExtra::GraphNav::NodePair> {
  std::size_t operator()(const ElbrinExtra::GraphNav::NodePair& pair) const noexcept {
    const std::hash<const void*> hash;
    return hash(pair.node1) + hash(pair.node2);
  }
};

namespace ElbrinExtra::GraphNav {

/// A road, which leads both ways.
struct Edge {
  DESCRIBED(Edge)
  engine::Ref<Node> node1, node2;
};

struct EdgeData {
  NodePair pair;
  float length = 0;
};

/// A way along roads.
class GraphPath {
 public:
  GraphPath(const NodeData* n1, const NodeData* n2, std::vector<const NodeData*> nodes);

  const NodeData *const n1, *const n2;  // its ends
  const std::vector<const NodeData*> nodes;
  const Pathing::ProcessedLinearPath processed12, processed21;  // there and back

  const Pathing::ProcessedLinearPath& GetProcessedPath(bool reversed) const {
    return reversed ? processed21 : processed12;
  }
  const Pathing::ProcessedLinearPath& GetProcessedPath(const NodeData* from) const {
    return GetProcessedPath(from != n1);
  }
};

/// Finds ways along roads, and keeps them.
class GraphMapData {
 public:
  GraphMapData(const std::vector<Node*>& nodes, const std::vector<Edge>& edges);

  /// Null for a node that is not in the map, and back.
  const NodeData* Find(const Node* node) const;
  Node* Find(const NodeData* node) const;
  const std::vector<EdgeData>& edges() const { return edges_; }  // the shortest first

  /// Null when there is none. Asked for the way back, it gives the same one.
  std::shared_ptr<const GraphPath> GetPath(const NodeData* n1, const NodeData* n2);

  std::vector<const NodeData*> GetNeighbors(const NodeData* n) const;
  float TraverseCost(const NodeData* curr, const NodeData* next) const;
  static float ManhattanDistance(const NodeData* n1, const NodeData* n2);
  /// Below 0 when `x` comes first: none before any edge, then the shorter one.
  static int CompareEdge(const EdgeData* x, const EdgeData* y);

 private:
  struct Place {
    std::unique_ptr<NodeData> data;
    engine::Ref<Node> node;
    std::vector<const NodeData*> neighbors;  // along its edges, the shortest first
  };

  std::unordered_map<engine::Ref<Node>, const NodeData*> nodes_;
  std::unordered_map<const NodeData*, Place> places_;
  std::vector<EdgeData> edges_;
  std::unordered_map<NodePair, float> lengths_;
  std::unordered_map<NodePair, std::shared_ptr<const GraphPath>> cachedPaths_;
};

/// The roads between the nodes below its object.
class GraphMap : public engine::Component {
  DESCRIBED(GraphMap, engine::Component)
 public:
  std::vector<Edge> edges;
  /// The map of all nodes as they stand now.
  std::shared_ptr<GraphMapData> Bake() const;
};

}  // namespace ElbrinExtra::GraphNav
