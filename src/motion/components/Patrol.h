#pragma once
#include "motion/components/AnimationHelper.h"
#include "motion/paths/NodeMover.h"

/// Sends the mover of its object from stop to stop, round and round, with a rest at each. It is for those who
/// bring life into a place and have no work there. If they can, they play "walk" on the way and "idle" at
/// rest.
class Patrol : public engine::Component {
  DESCRIBED(Patrol, engine::Component)

 public:
  std::vector<engine::Ref<ElbrinExtra::Pathing::OWNode>> stops;  // it begins at the first
  glm::vec2 rest{2, 5};                                          // seconds, at least and at most
  bool looksAsStops = false;                                     // at rest it turns to where the stop looks

  void OnStart() override;
  void OnFrame() override;

 private:
  void Rest();
  void GoOn();

  engine::Ref<ElbrinExtra::Pathing::NodeMover> mover_;
  engine::Ref<engine::Animator> animator_;
  Tavomir::AnimationHelper animation_;
  std::size_t stop_ = 0;  // where it is, or where it goes
  float restLeft_ = 0;
};
