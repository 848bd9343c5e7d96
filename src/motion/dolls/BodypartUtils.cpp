#include "motion/dolls/BodypartUtils.h"

#include <algorithm>

namespace ElbrinExtra::Doll {
namespace {

struct Part {
  PartName name;
  float mass;
  PartType type;
};
constexpr Part kParts[] = {
    {PartName::None, 0, PartType::None},          {PartName::Hip, 1, PartType::Body},
    {PartName::Spine, 0.5f, PartType::Body},      {PartName::Spine1, 0.5f, PartType::Body},
    {PartName::Spine2, 0.5f, PartType::Body},     {PartName::Neck, 0.2f, PartType::Head},
    {PartName::Head, 0.25f, PartType::Head},      {PartName::LeftUpLeg, 0.5f, PartType::Legs},
    {PartName::LeftLeg, 0.25f, PartType::Legs},   {PartName::LeftFoot, 0.07f, PartType::Legs},
    {PartName::RightUpLeg, 0.5f, PartType::Legs}, {PartName::RightLeg, 0.25f, PartType::Legs},
    {PartName::RightFoot, 0.07f, PartType::Legs}, {PartName::LeftShoulder, 0.1f, PartType::Arms},
    {PartName::LeftArm, 0.1f, PartType::Arms},    {PartName::LeftForeArm, 0.075f, PartType::Arms},
    {PartName::LeftHand, 0.02f, PartType::Arms},  {PartName::RightShoulder, 0.1f, PartType::Arms},
    {PartName::RightArm, 0.1f, PartType::Arms},   {PartName::RightForeArm, 0.075f, PartType::Arms},
    {PartName::RightHand, 0.02f, PartType::Arms}};

}  // namespace

bool BodypartUtils::Is(PartName name, const std::vector<PartName>& names) {
  return std::find(names.begin(), names.end(), name) != names.end();
}

PartType BodypartUtils::Type(PartName name) {
  for (const Part& part : kParts) {
    if (part.name == name) return part.type;
  }
  return PartType::None;
}

PartSide BodypartUtils::Side(PartName name) {
  const std::string text = engine::EnumName(name);
  if (text.find("Left") != std::string::npos) return PartSide::Left;
  return text.find("Right") != std::string::npos ? PartSide::Right : PartSide::None;
}

std::map<PartName, float> BodypartUtils::GetNormalizedMasses() {
  std::vector<PartName> all;
  for (const Part& part : kParts) all.push_back(part.name);
  return GetNormalizedMasses(all);
}

std::map<PartName, float> BodypartUtils::GetNormalizedMasses(const std::vector<PartName>& including) {
  std::map<PartName, float> masses;
  float sum = 0;
  for (const Part& part : kParts) {
    if (!Is(part.name, including)) continue;
    masses[part.name] = part.mass;
    sum += part.mass;
  }
  if (sum > 0) {
    for (auto& entry : masses) entry.second /= sum;
  }
  return masses;
}

}  // namespace ElbrinExtra::Doll
