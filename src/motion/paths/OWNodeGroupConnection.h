#pragma once
#include "motion/paths/OWNodeGroup.h"

namespace ElbrinExtra::Pathing {

/// A place on the roads of a group.
struct OWNodePoint {
  OWNodePoint() = default;
  OWNodePoint(OWNodeGroup* g, OWNode* node) : group(g), segment(node, node), node(node) {}
  OWNodePoint(OWNodeGroup* g, const OWNodeSegment& segment, float f);

  engine::Ref<OWNodeGroup> group;
  OWNodeSegment segment;
  float factor = 0;          // 0 at the segment's first node, 1 at its second
  engine::Ref<OWNode> node;  // that which stands there, if any

  bool IsValid() const { return group && segment.first && segment.second; }
  glm::vec3 Pos() const;
  /// Puts a node there when none stands there yet.
  void TryInsertNode();
};

/// What a link between two groups joins.
struct OWNodeGroupConnection {
  OWNodePoint from, to;

  bool IsValid() const { return from.IsValid() && to.IsValid(); }
  bool CanConnect() const { return IsValid() && from.node && to.node; }
  void Connect(bool twoWay) const;
  void Disconnect() const;  // both ways
};

}  // namespace ElbrinExtra::Pathing
