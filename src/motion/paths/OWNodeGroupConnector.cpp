/*
 * Keeps a link between two groups in step with the enabled state of the connector and of both
 * groups. Each such change ends in UpdateConnection, which compares what is wanted with
 * `isConnected_` and then connects or disconnects. `connection_` outlives a disconnect, so that
 * enabling again joins the same nodes rather than splitting roads anew.
 */
#include "motion/paths/OWNodeGroupConnector.h"

#include "engine/reflect/Describe.h"
#include "motion/paths/OWNodeGroup.h"
#include "motion/paths/OWNodeUtils.h"

namespace ElbrinExtra::Pathing {

DESCRIBE(OWNodeGroupConnector) {
  type.Field<&OWNodeGroupConnector::twoWay>("twoWay");
  type.Field<&OWNodeGroupConnector::fromGroup>("fromGroup");
  type.Field<&OWNodeGroupConnector::toGroup>("toGroup");
  type.Field<&OWNodeGroupConnector::fromNode>("fromNode");
  type.Field<&OWNodeGroupConnector::toNode>("toNode");
  type.Method<&OWNodeGroupConnector::ResetConnection>("ResetConnection");
}

OWNodeGroupConnection OWNodeGroupConnector::PrepareConnection(OWNodeGroupConnection conn) {
  conn.from.TryInsertNode();
  conn.to.TryInsertNode();
  return conn;
}

void OWNodeGroupConnector::ResetConnection() {
  // This has to come before the reset, because it needs the old `connection_` to know which nodes
  // to part.
  Disconnect();
  connection_ = {};
  isConnected_ = false;  // also when one of its nodes is gone
  UpdateConnection();
}

// A kept link whose nodes still exist wins over a search. Otherwise a named node is taken as it
// is, and the other end, if not named, is the place on its group's roads nearest to that node.
// Past the check for two unnamed ends at least one is set, so the dereferences hold.
OWNodeGroupConnection OWNodeGroupConnector::GetCurrentConnection() const {
  if (connection_.CanConnect()) return connection_;
  OWNodeGroup *from = FinalFromGroup(), *to = FinalToGroup();
  if (!from || !to) return {};
  if (!fromNode && !toNode) return OWNodeUtils::FindShortestConnection(*from, *to);
  return {fromNode ? OWNodePoint(from, fromNode.Get()) : OWNodeUtils::FindNearestPoint(*toNode, *from),
          toNode ? OWNodePoint(to, toNode.Get()) : OWNodeUtils::FindNearestPoint(*fromNode, *to)};
}

void OWNodeGroupConnector::UpdateConnection() {
  const OWNodeGroup *from = FinalFromGroup(), *to = FinalToGroup();
  const bool isWanted =
      IsActiveAndEnabled() && from && to && from->IsActiveAndEnabled() && to->IsActiveAndEnabled();
  // Repeated events change nothing. After a Connect that failed the flag is still false, so the
  // next event tries again.
  if (isWanted == isConnected_) return;
  if (isWanted) {
    Connect();
  } else {
    Disconnect();
  }
}

void OWNodeGroupConnector::Connect() {
  connection_ = PrepareConnection(GetCurrentConnection());
  if (!connection_.CanConnect()) return;
  connection_.Connect(twoWay);
  isConnected_ = true;
}

void OWNodeGroupConnector::Disconnect() {
  if (!connection_.IsValid()) return;
  connection_.Disconnect();
  isConnected_ = false;
}

void OWNodeGroupConnector::OnStart() {
  for (OWNodeGroup* group : {FinalFromGroup(), FinalToGroup()}) {
    if (group) group->EnabilityCallback.Set<&OWNodeGroupConnector::OnGroupChanged>(this);
  }
  UpdateConnection();
}

void OWNodeGroupConnector::OnDestroy() {
  for (OWNodeGroup* group : {FinalFromGroup(), FinalToGroup()}) {
    if (group) group->EnabilityCallback.Remove<&OWNodeGroupConnector::OnGroupChanged>(this);
  }
}

}  // namespace ElbrinExtra::Pathing
