#pragma once
#include "motion/paths/OWNode.h"

namespace ElbrinExtra::Pathing {

class NodeMover;

/// What movers know of the roads: the ways, who drives where, and which pieces somebody has closed for
/// others. All movers of all worlds share it.
namespace NodeMoverUtils {

/// The shortest way that leads over no reserved piece, both ends included. False, and an empty path, when
/// there is none.
bool FindPath(OWNode* from, OWNode* to, std::vector<OWNode*>& path);
/// The sum of the squares of its steps: only good to compare ways. -1 when there is none.
float FindPathLength(OWNode* from, OWNode* to);
/// The nearest of the nodes from which a way leads to the target.
OWNode* FindNearestPathableNode(glm::vec3 position, OWNode* target, std::vector<OWNode*> nodes);

using Riders = std::vector<engine::Ref<NodeMover>>;  // some may have ended
/// The movers on a piece of road; null when none has ever been there. The list stays where it is.
const Riders* GetRiders(const OWNodeSegment& seg);
void RideOn(NodeMover& mover, const OWNodeSegment& seg);
void RideOff(NodeMover& mover, const OWNodeSegment& seg);
/// Those who watch out for others on all roads.
Riders& WideMovers();

/// Reserves a piece of road, unless somebody has done so. Nobody else plans a way over it.
bool Occupy(NodeMover& mover, const OWNodeSegment& seg);
inline bool Occupy(NodeMover& mover, OWNode& a, OWNode& b) { return Occupy(mover, {&a, &b}); }
bool Release(NodeMover& mover, const OWNodeSegment& seg);
bool IsOccupied(const OWNodeSegment& seg);
bool IsOccupied(const OWNodeSegment& seg, const NodeMover& mover);  // by that one
std::vector<OWNodeSegment> OccupiedSegments();
/// Where the reserved pieces lead that begin at `from`.
std::vector<OWNode*> GetOccupiedConnections(const OWNode& from);

}  // namespace NodeMoverUtils

}  // namespace ElbrinExtra::Pathing
