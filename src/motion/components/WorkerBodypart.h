#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

enum class BodypartType : std::int32_t {
  None,
  Hip,
  Spine,
  Spine1,
  Spine2,
  Neck,
  Head,
  LeftUpLeg,
  LeftLeg,
  LeftFoot,
  RightUpLeg,
  RightLeg,
  RightFoot,
  LeftShoulder,
  LeftArm,
  LeftForeArm,
  LeftHand,
  RightShoulder,
  RightArm,
  RightForeArm,
  RightHand
};
DESCRIBED_ENUM(BodypartType, None, Hip, Spine, Spine1, Spine2, Neck, Head, LeftUpLeg, LeftLeg, LeftFoot,
               RightUpLeg, RightLeg, RightFoot, LeftShoulder, LeftArm, LeftForeArm, LeftHand, RightShoulder,
               RightArm, RightForeArm, RightHand)
enum class BodypartCategory : std::int32_t { None, Body, Head, Legs, Arms };
enum class BodypartSide : std::int32_t { None, Left, Right };

/// Marks a part of a figure.
class WorkerBodypart : public engine::Component {
  DESCRIBED(WorkerBodypart, engine::Component)

 public:
  BodypartType bodypartType = BodypartType::None;

  /// Of a bone: "arm02.R" is a RightForeArm.
  static BodypartType TypeByName(std::string_view name);
};

namespace BodypartUtils {

bool Is(BodypartType name, const std::vector<BodypartType>& names);
BodypartCategory Type(BodypartType name);
BodypartSide Side(BodypartType name);
/// What each one weighs of them all, or of those that are named.
std::map<BodypartType, float> GetNormalizedMasses();
std::map<BodypartType, float> GetNormalizedMasses(const std::vector<BodypartType>& including);

}  // namespace BodypartUtils
