#pragma once
#include "motion/actions/APathAction.h"

namespace ElbrinExtra::ActionSequence {

/// How ASMovePath and ASMultiMovePath send their movers: to the end of the path, or back to its start.
class AMovePath : public APathAction {
  DESCRIBED(AMovePath, APathAction)

 public:
  bool moveToPath = true;  // they walk to the nearest point of the path; otherwise they are put on its start
  bool reverse = false;
  bool snapDirectionOnBegin = false;  // they turn at once

 protected:
  void Send(Mover& mover) override;

 private:
  void MoveOn(Mover& mover, std::optional<float> from);
  void Snap(Mover& mover, float distance) const;
  static void Turn(Mover& mover, glm::vec3 forward);
};

class ASMovePath : public AMovePath {
  DESCRIBED(ASMovePath, AMovePath)

 public:
  engine::Ref<Mover> mover;

 protected:
  std::vector<engine::Ref<Mover>> Movers() const override { return {mover}; }
};

}  // namespace ElbrinExtra::ActionSequence
