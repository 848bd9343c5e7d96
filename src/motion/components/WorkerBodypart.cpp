#include "motion/components/WorkerBodypart.h"

#include <algorithm>

#include "engine/reflect/Describe.h"

DESCRIBE(WorkerBodypart) { type.Field<&WorkerBodypart::bodypartType>("bodypartType"); }

namespace {

struct Facts {
  BodypartType type;
  std::string_view name;
  BodypartCategory category;
  float mass;
};

using enum BodypartType;
constexpr auto kBody = BodypartCategory::Body, kHead = BodypartCategory::Head, kLegs = BodypartCategory::Legs,
               kArms = BodypartCategory::Arms;
constexpr Facts kFacts[] = {
    {None, "None", BodypartCategory::None, 0},
    {Hip, "Hip", kBody, 1},
    {Spine, "Spine", kBody, 0.5f},
    {Spine1, "Spine1", kBody, 0.5f},
    {Spine2, "Spine2", kBody, 0.5f},
    {Neck, "Neck", kHead, 0.2f},
    {Head, "Head", kHead, 0.25f},
    {LeftUpLeg, "LeftUpLeg", kLegs, 0.5f},
    {LeftLeg, "LeftLeg", kLegs, 0.25f},
    {LeftFoot, "LeftFoot", kLegs, 0.07f},
    {RightUpLeg, "RightUpLeg", kLegs, 0.5f},
    {RightLeg, "RightLeg", kLegs, 0.25f},
    {RightFoot, "RightFoot", kLegs, 0.07f},
    {LeftShoulder, "LeftShoulder", kArms, 0.1f},
    {LeftArm, "LeftArm", kArms, 0.1f},
    {LeftForeArm, "LeftForeArm", kArms, 0.075f},
    {LeftHand, "LeftHand", kArms, 0.02f},
    {RightShoulder, "RightShoulder", kArms, 0.1f},
    {RightArm, "RightArm", kArms, 0.1f},
    {RightForeArm, "RightForeArm", kArms, 0.075f},
    {RightHand, "RightHand", kArms, 0.02f},
};

const Facts& FactsOf(BodypartType type) {
  const auto found = std::find_if(std::begin(kFacts), std::end(kFacts),
                                  [type](const Facts& one) { return one.type == type; });
  return found == std::end(kFacts) ? kFacts[0] : *found;
}

}  // namespace

BodypartType WorkerBodypart::TypeByName(std::string_view name) {
  std::string wanted = name == "hip" ? "Hip" : name == "torsor" ? "Spine2" : name == "head" ? "Head" : "";
  if (name.ends_with(".L")) wanted += "Left";
  if (name.ends_with(".R")) wanted += "Right";
  constexpr std::pair<std::string_view, std::string_view> kLimbs[] = {
      {"shoulder", "Shoulder"}, {"arm01", "Arm"}, {"arm02", "ForeArm"}, {"hand", "Hand"},
      {"leg01", "UpLeg"},       {"leg02", "Leg"}, {"foot", "Foot"}};
  for (const auto& [prefix, limb] : kLimbs) {
    if (name.starts_with(prefix)) wanted += limb;
  }
  const auto found = std::find_if(std::begin(kFacts), std::end(kFacts),
                                  [&wanted](const Facts& one) { return one.name == wanted; });
  return found == std::end(kFacts) ? None : found->type;
}

namespace BodypartUtils {

bool Is(BodypartType name, const std::vector<BodypartType>& names) {
  return std::find(names.begin(), names.end(), name) != names.end();
}

BodypartCategory Type(BodypartType name) { return FactsOf(name).category; }

BodypartSide Side(BodypartType name) {
  const std::string_view text = FactsOf(name).name;
  return text.starts_with("Left")    ? BodypartSide::Left
         : text.starts_with("Right") ? BodypartSide::Right
                                     : BodypartSide::None;
}

std::map<BodypartType, float> GetNormalizedMasses() {
  std::vector<BodypartType> all;
  for (const Facts& one : kFacts) all.push_back(one.type);
  return GetNormalizedMasses(all);
}

std::map<BodypartType, float> GetNormalizedMasses(const std::vector<BodypartType>& including) {
  std::map<BodypartType, float> masses;
  float sum = 0;
  for (const BodypartType type : including) {
    if (masses.emplace(type, FactsOf(type).mass).second) sum += FactsOf(type).mass;
  }
  for (auto& [type, mass] : masses) mass = sum > 0 ? mass / sum : 0;
  return masses;
}

}  // namespace BodypartUtils
