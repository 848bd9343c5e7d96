#pragma once
#include <optional>

#include "motion/paths/OWNode.h"
#include "utility/core/Math3DUtils.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra::Pathing {

/// One road network: all nodes below its object.
class OWNodeGroup : public engine::Component {
  DESCRIBED(OWNodeGroup, engine::Component)

 public:
  engine::Event<OWNodeGroup&> EnabilityCallback;  // it was enabled or disabled

  const OWNode::List& Nodes() const { return ObjectExtensions::AutoGetAndCache(this, nodes_, true); }
  void RefreshNodes() { nodes_.reset(); }  // after nodes came or went

  std::vector<OWNodeSegment> IntraSegments() const;
  std::vector<OWNodeSegment> ExtraSegments() const;
  std::vector<OWNodeSegment> Segments() const;  // both

  OWNode* GetNearestNode(glm::vec3 from) const;
  using NearestPoint = Math3DUtils::NearestPosition<OWNodeSegment>;
  /// On the roads within the group; none when there are no such.
  std::optional<NearestPoint> GetNearestPoint(glm::vec3 from) const;
  /// From this group's node to that of the other with the least distance between them.
  OWNodeSegment GetShortestSegment(const OWNodeGroup& g2) const;
  /// Those to which, and from which, nothing in the group leads.
  std::vector<OWNode*> GetInternalFreeNodes() const;

  /// Puts nodes into all its roads, so that no piece is longer than `distance`.
  void Subdivide(float distance);

  void OnEnable() override { EnabilityCallback(*this); }
  void OnDisable() override { EnabilityCallback(*this); }

 private:
  std::vector<OWNode*> LivingNodes() const;
  std::vector<OWNodeSegment> SegmentsOf(const OWNode::List& (OWNode::*connections)() const) const;

  mutable ObjectExtensions::CachedList<OWNode> nodes_;
};

}  // namespace ElbrinExtra::Pathing
