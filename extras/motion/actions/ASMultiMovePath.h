#pragma once
#include "motion/actions/ASMovePath.h"

namespace ElbrinExtra::ActionSequence {

/// Sends several movers at once.
class ASMultiMovePath : public AMovePath {
  DESCRIBED(ASMultiMovePath, AMovePath)

 public:
  std::vector<engine::Ref<Mover>> movers;

 protected:
  std::vector<engine::Ref<Mover>> Movers() const override { return movers; }
};

}  // namespace ElbrinExtra::ActionSequence
