/*
 * Turns places on two groups' roads into real nodes and links them. A place between two nodes has
 * no node until TryInsertNode splits the road there, and Connect does nothing before both places
 * have one.
 */
#include "motion/paths/OWNodeGroupConnection.h"

#include "motion/paths/OWNodeUtils.h"

namespace ElbrinExtra::Pathing {

OWNodePoint::OWNodePoint(OWNodeGroup* g, const OWNodeSegment& segment, float f)
    : group(g), segment(segment), factor(f) {
  // At or beyond an end the existing node is used, so TryInsertNode splits nothing; a factor of
  // 0.25 leaves `node` empty.
  if (f <= 0) node = segment.first;
  if (f >= 1) node = segment.second;
}

glm::vec3 OWNodePoint::Pos() const { return glm::mix(segment.first->Pos(), segment.second->Pos(), factor); }

void OWNodePoint::TryInsertNode() {
  if (IsValid() && !node) node = &OWNodeUtils::Insert(*segment.first, *segment.second, Pos());
}

void OWNodeGroupConnection::Connect(bool twoWay) const {
  if (!CanConnect()) return;
  from.node->Connect(*to.node);
  if (twoWay) to.node->Connect(*from.node);
}

void OWNodeGroupConnection::Disconnect() const {
  if (!CanConnect()) return;
  from.node->Disconnect(*to.node);
  to.node->Disconnect(*from.node);
}

}  // namespace ElbrinExtra::Pathing
