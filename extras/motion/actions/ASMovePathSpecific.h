#pragma once
#include "motion/actions/APathAction.h"

namespace ElbrinExtra::ActionSequence {

/// Sends a mover to the nearest point of the path, then along it, forwards or back, to a certain place.
class ASMovePathSpecific : public APathAction {
  DESCRIBED(ASMovePathSpecific, APathAction)

 public:
  engine::Ref<Mover> mover;
  float targetDistanceRatio = 1;  // from the start of the path, 0, to its end, 1

 protected:
  std::vector<engine::Ref<Mover>> Movers() const override { return {mover}; }
  void Send(Mover& mover) override;

 private:
  void MoveOn(Mover& mover, float from);
};

}  // namespace ElbrinExtra::ActionSequence
