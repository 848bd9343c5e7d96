#pragma once
#include "motion/paths/OWNodeGroupConnection.h"

/// Ways through road networks, and changes of them.
namespace ElbrinExtra::Pathing::OWNodeUtils {

/// With as few and short steps as possible: what a step costs is the square of its length. Movers have a
/// search of their own, in NodeMoverUtils. False, and an empty path, when there is none.
bool FindPath(OWNode& from, OWNode& to, std::vector<OWNode*>& path);

/// Puts nodes into the road, so that no piece is longer than `maxStepDistance`. A road back stays as it is.
void Subdivide(OWNode& from, OWNode& to, float maxStepDistance);
/// Puts a node into the road between the two, and into the road back if there is one.
OWNode& Insert(OWNode& from, OWNode& to, glm::vec3 pos);
void Insert(OWNode& from, OWNode& to, OWNode& toInsert);

/// Where the roads of the two groups come nearest to each other. It cannot connect when one has no roads.
OWNodeGroupConnection FindShortestConnection(OWNodeGroup& fromGroup, OWNodeGroup& toGroup);
/// The place on the roads of `g` that is nearest to the node.
OWNodePoint FindNearestPoint(const OWNode& n, OWNodeGroup& g);

}  // namespace ElbrinExtra::Pathing::OWNodeUtils
