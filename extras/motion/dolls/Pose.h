#pragma once
#include <glm/gtc/quaternion.hpp>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "motion/dolls/BodypartUtils.h"

namespace ElbrinExtra::Doll {

/// Where one part is, below the object that it hangs on.
struct PosePart {
  DESCRIBED(PosePart)
  PartName part = PartName::None;
  glm::vec3 localPos{0}, localEul{0};
  glm::quat localRot{1, 0, 0, 0};
};

/// How a figure holds itself.
struct Pose {
  DESCRIBED(Pose)
  std::string name;
  bool isManual = false;  // the turns of its parts are those that their joints aim at
  std::vector<PosePart> parts;
};

/// One that was written by hand.
class ManualPose : public engine::Asset {
  DESCRIBED(ManualPose, engine::Asset)
 public:
  std::shared_ptr<Pose> pose;
};

}  // namespace ElbrinExtra::Doll
