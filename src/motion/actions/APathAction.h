#pragma once
#include <functional>
#include <vector>

#include "motion/actions/ActionSequencee.h"
#include "motion/paths/SimplePathMover.h"

namespace ElbrinExtra::ActionSequence {

/// Sends movers along a path. It has finished when the first of them arrives. While its component is
/// disabled they rest, whoever has sent them.
class APathAction : public ActionSequencee {
  DESCRIBED(APathAction, ActionSequencee)

 public:
  engine::Ref<Pathing::SimplePath> path;

 protected:
  using Mover = Pathing::SimplePathMover;
  using PathMoveParams = Mover::PathMoveParams;

  virtual std::vector<engine::Ref<Mover>> Movers() const = 0;
  virtual void Send(Mover& mover) = 0;

  /// Straight to the nearest point of the path, whose distance is the result.
  float Approach(Mover& mover, std::function<void(Mover&, float distance)> arrived);
  /// New ones with which a move ends this action.
  std::shared_ptr<PathMoveParams> LastMove();

  void TryPause() override;
  void TryResume() override;
  void DoBegin() override;
  void DoStop() override;

 private:
  void ForMovers(void (*act)(Mover&)) const;
};

}  // namespace ElbrinExtra::ActionSequence
