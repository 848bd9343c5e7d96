/*
 * Keeps the outgoing connections of a node in two lists, one for its own group and one for the
 * rest, and reports changes to them. Connect and Disconnect alter only this node, so a road that
 * goes both ways needs a call on each end. Both finish in InvokeOnChanged, which raises the shared
 * roads version and then tells the listeners.
 */
#include "motion/paths/OWNode.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "motion/paths/OWNodeGroup.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace engine;

namespace ElbrinExtra::Pathing {

DESCRIBE(OWNode) {
  type.Field<&OWNode::backOut>("backOut");
  type.Field<&OWNode::intraConnections_>("intraConnections");
  type.Field<&OWNode::extraConnections_>("extraConnections");
}

namespace {

bool Contains(const OWNode::List& list, const OWNode& node) {
  return std::any_of(list.begin(), list.end(),
                     [&node](const Ref<OWNode>& one) { return one.Get() == &node; });
}

bool RemoveOne(OWNode::List& list, const OWNode& node) {
  const auto found =
      std::find_if(list.begin(), list.end(), [&node](const Ref<OWNode>& one) { return one.Get() == &node; });
  if (found == list.end()) return false;
  list.erase(found);
  return true;
}

}  // namespace

std::vector<OWNode*> OWNode::Connections() const {
  std::vector<OWNode*> nodes;
  AppendConnections(nodes);
  return nodes;
}

// Adds to what the list holds, so whoever reuses one has to clear it first, as FindPath does.
// Nodes of the own group come first.
void OWNode::AppendConnections(std::vector<OWNode*>& to) const {
  for (const List* list : {&intraConnections_, &extraConnections_}) {
    for (const Ref<OWNode>& node : *list) {
      if (node) to.push_back(node.Get());
    }
  }
}

OWNodeGroup* OWNode::Group() const { return ObjectExtensions::AutoGetParentAndCache(this, group_, true); }

void OWNode::Connect(OWNode& node) {
  const bool isIntra = node.Group() == Group() && !Contains(intraConnections_, node);
  if (!isIntra && Contains(extraConnections_, node)) return;
  (isIntra ? intraConnections_ : extraConnections_).push_back(&node);
  InvokeOnChanged();
}

void OWNode::Disconnect(OWNode& node) {
  // Both removals run before the test: joined by || directly, the second would be skipped after a
  // success in the first.
  const bool fromIntra = RemoveOne(intraConnections_, node), fromExtra = RemoveOne(extraConnections_, node);
  if (fromIntra || fromExtra) InvokeOnChanged();
}

bool OWNode::IsConnected(const OWNode& node) const {
  return Contains(intraConnections_, node) || Contains(extraConnections_, node);
}

void OWNode::InvokeOnChanged() {
  // The number grows first, so that a listener who plans anew at once already sees the new one.
  MarkRoadsChanged();
  OnChanged();
}

}  // namespace ElbrinExtra::Pathing
