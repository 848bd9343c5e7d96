#pragma once
#include <functional>

#include "motion/SimpleMover.h"
#include "motion/paths/GroundShape.h"
#include "motion/paths/NodeMoverUtils.h"

namespace ElbrinExtra::Pathing {

/// Drives from node to node. It plans its way anew at every node, so that it follows each change of the
/// roads, and waits behind whoever is in front of it on the same piece of road.
class NodeMover : public SimpleMover {
  DESCRIBED(NodeMover, SimpleMover)

 public:
  struct MoveParams : SimpleMover::MoveParams {
    /// Asked at the end of each piece of road; true ends the walk there.
    std::function<bool(const OWNodeSegment&)> onSegmentCompleted;
  };
  using WalkParams = std::shared_ptr<MoveParams>;  // may be none

  glm::vec2 length{0.2f, 0.8f};  // how far it reaches ahead of its position, and behind
  // Without a width, and without OWNode::backOut, vehicles would drive through each other in a yard.
  float width = 0;                 // above 0, it also waits for others with a width whose ways meet its own
  glm::vec2 load{0};               // how wide and how long that is which it carries at its front
  bool passThrough = false;        // it neither waits for others, nor they for it
  bool smartMoveOnNoPath = false;  // where no way leads on, it uses the OWNodeReplacement

  OWNode* CurrFrom() const { return currFrom_.Get(); }
  OWNode* CurrTo() const { return currTo_.Get(); }
  const WalkParams& CurrParams() const { return currParams_; }
  /// The last node that it reached; set it to put the mover on the roads.
  OWNode* LastAt() const { return lastAt_.Get(); }
  void SetLastAt(OWNode* node) { lastAt_ = node; }
  const std::vector<engine::Ref<OWNode>>& ListeningNodes() const { return listeningNodes_; }
  /// A note for whoever drives it. The mover itself does not read it.
  bool RequireImmediateSegmentBreak() const { return requireImmediateSegmentBreak_; }
  void SetRequireImmediateSegmentBreak(bool on) { requireImmediateSegmentBreak_ = on; }
  int SegmentsCompleted() const { return segmentsCompleted_; }
  const std::vector<engine::Ref<OWNode>>& LatestPath() const { return latestPath_; }
  const OWNodeSegment& LatestSegment() const { return latestSegment_; }
  /// Those behind it which it has not left completely.
  const std::vector<OWNodeSegment>& PrevSegments() const { return prevSegments_; }
  bool ChainPaused() const { return chainPaused_; }      // it waits behind another one
  NodeMover* Blocker() const { return blocker_.Get(); }  // that one
  bool IsWaitingForPathRetry() const { return retriesPath_; }

  /// Along the roads. Call Stop first when it may be under way.
  void MoveNodes(OWNode* from, OWNode* to, const WalkParams& moveParams = {});
  /// Straight to `from`, along the roads to `to`, and straight to `outPos`.
  void MoveLinear(OWNode& from, OWNode& to, glm::vec3 outPos, const WalkParams& moveParams = {});
  engine::Tween MoveToNode(const OWNode& node, const WalkParams& moveParams = {});
  /// Straight to the nearest place on the roads of the group, which it tells; to the group itself when that
  /// has no roads.
  engine::Tween MoveToGroup(const OWNodeGroup& group, OWNodeSegment& segment, float& factor,
                            const WalkParams& moveParams = {});
  /// Plans anew from the last node.
  void RetryCurrentNodeMove();
  void Stop() override;

  void SetTargetForward(glm::vec3 d) override;

  void OnEnable() override;
  void OnFrame() override;
  void OnDisable() override;
  /// Whoever waits for others does not turn on the spot: he would turn into them, and all would stand still.
  void UpdateTargetLook(float dt) override;

 protected:
  void OnEnd() override;

 private:
  void ContinueNodeMove();
  bool PlanFrom(OWNode* from);
  void DriveTo(const OWNodeSegment& segment);
  void OnSegmentDone(const WalkParams& params);
  void OnSegmentKilled(const WalkParams& params, const OWNodeSegment& segment);
  void OnNodeChanged();
  void StopListeningTo(OWNode* node);
  void StopListening();

  void LeaveOldSegments();
  NodeMover* FindBlocker();
  NodeMover* FindCrossing();
  bool IsBlockedBy(const NodeMover& rider) const;
  enum class Meeting { None, OfWays, WithItself };  // with another one
  Meeting Meet(NodeMover& other, float stop);
  Meeting FindMeeting(NodeMover& other, std::size_t steps);
  bool GoesFirst(NodeMover& other, std::size_t meets);
  GroundShape Ground() const { return {length, width, load}; }
  /// Its way, as far as it looks, leads to where the other one is.
  bool EndsIn(NodeMover& other);
  float Speed();
  std::span<const Stance> WayAhead();
  void LookAhead();
  bool WaitsFor(const NodeMover& other) const;
  float DistanceTo(const OWNode& node) const;
  float GetDistanceFromPrevSegment(const OWNodeSegment& prevSeg) const;

  struct Search {
    engine::Ref<OWNode> from, to;
    std::uint32_t roadsVersion = 0;
    bool operator==(const Search&) const = default;
  };
  /// All that its way ahead follows from.
  struct Outlook {
    Stance from;
    GroundShape ground;
    float speed, trail;
    std::uint32_t roadsVersion;
    bool operator==(const Outlook&) const = default;
  };
  /// How it meets another one within so many steps, as long as neither has another outlook.
  struct Met {
    const NodeMover* other;
    std::uint32_t outlookNumber = 0;  // the other one's
    std::size_t steps = 0;
    Meeting meeting = Meeting::None;
  };

  engine::Ref<OWNode> currFrom_, currTo_, lastAt_;
  WalkParams currParams_;
  std::vector<engine::Ref<OWNode>> listeningNodes_, latestPath_;
  std::uint32_t pathVersion_ = 0;  // of the roads on which it was planned
  Search failed_;                  // the last that found no way
  int segmentsCompleted_ = 0, walk_ = 0;
  OWNodeSegment latestSegment_;
  const NodeMoverUtils::Riders* riders_ = nullptr;  // on the latest segment
  bool isOnSegment_ = false;                        // it has not reached the end of that
  bool isDriving_ = false;                          // and is under way there
  std::vector<OWNodeSegment> prevSegments_;
  engine::Ref<NodeMover> blocker_;        // for which it waits
  std::vector<Stance> wayAhead_;          // in equal steps, from where it is now
  std::optional<Outlook> outlook_;        // none: it has to look anew
  std::uint32_t outlookNumber_ = 0;       // no two outlooks have the same
  std::vector<Met> met_;                  // with this outlook
  std::uint32_t lookedAhead_ = 0;         // in which frame
  float crossedFor_ = 0, jammedFor_ = 0;  // seconds
  float room_ = 0;                        // metres that it wants to have ahead
  bool isStopping_ = false, chainPaused_ = false, retriesPath_ = false, missedChange_ = false;
  bool requireImmediateSegmentBreak_ = false;
};

}  // namespace ElbrinExtra::Pathing
