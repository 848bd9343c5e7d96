#pragma once
#include "motion/paths/OWNodeGroupConnection.h"

namespace ElbrinExtra::Pathing {

/// Links two road networks while it and both of them are enabled: between the nodes that it names, else where
/// their roads come nearest to each other. There it may add nodes, which stay.
class OWNodeGroupConnector : public engine::Component {
  DESCRIBED(OWNodeGroupConnector, engine::Component)

 public:
  bool twoWay = false;
  engine::Ref<OWNodeGroup> fromGroup, toGroup;
  engine::Ref<OWNode> fromNode, toNode;  // where it begins and ends, if that is fixed

  OWNodeGroup* FinalFromGroup() const { return fromNode ? fromNode->Group() : fromGroup.Get(); }
  OWNodeGroup* FinalToGroup() const { return toNode ? toNode->Group() : toGroup.Get(); }

  bool IsConnected() const { return isConnected_; }
  /// The link that it made last, which it uses again.
  const OWNodeGroupConnection& Connection() const { return connection_; }
  /// Looks for a new one.
  void ResetConnection();
  static OWNodeGroupConnection PrepareConnection(OWNodeGroupConnection conn);

  void OnStart() override;
  void OnEnable() override { UpdateConnection(); }
  void OnDisable() override { UpdateConnection(); }
  void OnDestroy() override;

 private:
  void OnGroupChanged(OWNodeGroup& /*group*/) { UpdateConnection(); }
  void UpdateConnection();
  OWNodeGroupConnection GetCurrentConnection() const;
  void Connect();
  void Disconnect();

  bool isConnected_ = false;
  OWNodeGroupConnection connection_;
};

}  // namespace ElbrinExtra::Pathing
