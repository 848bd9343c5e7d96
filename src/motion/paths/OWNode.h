#pragma once
#include <optional>
#include <utility>

#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::Pathing {

class OWNode;
class OWNodeGroup;

/// A piece of road from the first node to the second.
using OWNodeSegment = std::pair<engine::Ref<OWNode>, engine::Ref<OWNode>>;

/// A point of a road network, with the nodes that can be reached from it. A road that goes both ways is two
/// connections.
class OWNode : public engine::Component {
  DESCRIBED(OWNode, engine::Component)

 public:
  using List = std::vector<engine::Ref<OWNode>>;

  bool backOut = false;  // there is no room to turn: whoever leaves it drives backwards to the next one

  const List& IntraConnections() const { return intraConnections_; }  // to nodes of its own group
  const List& ExtraConnections() const { return extraConnections_; }  // to others
  /// Those of both lists that still exist.
  std::vector<OWNode*> Connections() const;
  /// The same into a list that is there already.
  void AppendConnections(std::vector<OWNode*>& to) const;
  OWNodeGroup* Group() const;

  void Connect(OWNode& node);
  void Disconnect(OWNode& node);
  bool IsConnected(const OWNode& node) const;

  engine::Event<> OnChanged;  // its connections are others
  void InvokeOnChanged();

  /// Where it is in the world. Searches ask it all the time.
  glm::vec3 Pos() const {
    if (!pos_) pos_ = Owner().Position();
    return *pos_;
  }

  /// Grows with every change of any road. A way that was found at the same number is still the best.
  static std::uint32_t RoadsVersion() { return roadsVersion; }
  static void MarkRoadsChanged() { ++roadsVersion; }

  void OnMoved() override {
    pos_.reset();
    MarkRoadsChanged();
  }

 protected:
  void OnEnd() override { MarkRoadsChanged(); }

 private:
  static inline std::uint32_t roadsVersion = 0;

  mutable std::optional<glm::vec3> pos_;
  List intraConnections_, extraConnections_;
  mutable engine::Ref<OWNodeGroup> group_;
};

}  // namespace ElbrinExtra::Pathing
