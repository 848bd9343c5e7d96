#include "engine/render/RestingShadows.h"

#include <cstring>

namespace engine {
namespace {
constexpr int kWhile = 30;       // pictures
constexpr std::size_t kFew = 8;  // calls: so many are drawn sooner than kept
}  // namespace

RestingShadows::Shadow RestingShadows::ShadowOf(const DrawList& list, const DrawCall& draw) {
  Shadow shadow = 0;
  const auto add = [&shadow](std::uint64_t x) {
    shadow = (shadow ^ x) * 0x9E3779B97F4A7C15;
    shadow ^= shadow >> 29;
  };
  const Life life = draw.mesh->GetLife();
  add(std::uint64_t{life.slot} << 32 | life.generation);
  add(std::uint64_t{draw.mesh->Revision()} << 32 | draw.subMesh);
  add(draw.look.surface.twoSided * 2 + draw.look.surface.mirrored);
  for (std::uint32_t i = draw.first; i < draw.first + draw.count; ++i) {
    std::uint64_t place[6];
    static_assert(sizeof place == sizeof(Instance::rows));
    std::memcpy(place, list.instances[i].rows, sizeof place);
    for (const std::uint64_t part : place) add(part);
  }
  return shadow;
}

bool RestingShadows::Sort(const DrawList& list) {
  resting_.clear();
  others_.clear();
  if (list.shadows.size() <= kFew) {  // the camera of the interface must not end what is kept for the world's
    others_ = list.shadows;
    return false;
  }
  if (const glm::mat4 toSun = list.sun.ToClip(); toSun != toSun_) {
    toSun_ = toSun;
    pictures_.clear();
    kept_.clear();
  }
  std::vector<Shadow> shadows;
  std::unordered_map<Shadow, int> pictures;
  for (const DrawCall& draw : list.shadows) {
    const Shadow shadow = shadows.emplace_back(ShadowOf(list, draw));
    const auto before = pictures_.find(shadow);
    pictures[shadow] = before == pictures_.end() ? 1 : before->second + 1;
  }
  pictures_ = std::move(pictures);

  std::size_t still = 0, found = 0;
  for (const auto& [shadow, count] : pictures_) {
    still += count >= kWhile;
    found += kept_.contains(shadow);
  }
  const bool isNew = found < kept_.size() || still > found + kFew;
  if (isNew) {
    kept_.clear();
    for (const auto& [shadow, count] : pictures_) {
      if (count >= kWhile) kept_.insert(shadow);
    }
  }
  for (std::size_t i = 0; i < shadows.size(); ++i) {
    (kept_.contains(shadows[i]) ? resting_ : others_).push_back(list.shadows[i]);
  }
  return isNew;
}

}  // namespace engine
