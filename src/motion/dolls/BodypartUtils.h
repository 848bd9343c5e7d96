#pragma once
#include <map>
#include <vector>

#include "engine/reflect/Type.h"

namespace ElbrinExtra::Doll {

/// Of what a figure consists, from the hip outwards.
enum class PartName : std::int32_t {
  None = 0,
  Hip = 1,
  Spine = 2,
  Spine1 = 3,
  Spine2 = 4,
  Neck = 5,
  Head = 6,
  LeftUpLeg = 7,
  LeftLeg = 8,
  LeftFoot = 9,
  RightUpLeg = 10,
  RightLeg = 11,
  RightFoot = 12,
  LeftShoulder = 13,
  LeftArm = 14,
  LeftForeArm = 15,
  LeftHand = 16,
  RightShoulder = 17,
  RightArm = 18,
  RightForeArm = 19,
  RightHand = 20
};
DESCRIBED_ENUM(PartName, None, Hip, Spine, Spine1, Spine2, Neck, Head, LeftUpLeg, LeftLeg, LeftFoot,
               RightUpLeg, RightLeg, RightFoot, LeftShoulder, LeftArm, LeftForeArm, LeftHand, RightShoulder,
               RightArm, RightForeArm, RightHand)

enum class PartType : std::int32_t { None = 0, Body = 1, Head = 2, Legs = 3, Arms = 4 };
DESCRIBED_ENUM(PartType, None, Body, Head, Legs, Arms)

enum class PartSide : std::int32_t { None = 0, Left = 1, Right = 2 };
DESCRIBED_ENUM(PartSide, None, Left, Right)

namespace BodypartUtils {

bool Is(PartName name, const std::vector<PartName>& names);
PartType Type(PartName name);
PartSide Side(PartName name);
/// What each part weighs when all of them together weigh 1.
std::map<PartName, float> GetNormalizedMasses();
/// The same for a figure of these parts alone. What weighs nothing stays so.
std::map<PartName, float> GetNormalizedMasses(const std::vector<PartName>& including);

}  // namespace BodypartUtils
}  // namespace ElbrinExtra::Doll
