#include "engine/render/RestingCalls.h"

#include <algorithm>
#include <bit>
#include <cstring>

namespace engine {
namespace {
constexpr int kWhile = 30;        // pictures
constexpr int kLongest = 20'000;  // for kinds that move now and then
constexpr std::size_t kFew = 8;   // calls: so many are drawn sooner than kept
}  // namespace

std::uint64_t RestingCalls::Digest(const void* bytes, std::size_t size, std::uint64_t before) {
  std::uint64_t digest = before;
  for (std::size_t at = 0; at < size; at += sizeof digest) {
    std::uint64_t part = 0;
    std::memcpy(&part, static_cast<const char*>(bytes) + at, std::min(sizeof part, size - at));
    digest = (digest ^ part) * 0x9E3779B97F4A7C15;
    digest ^= digest >> 29;
  }
  return digest;
}

RestingCalls::Sight RestingCalls::SightOf(const DrawCall& draw,
                                          const std::vector<Instance>& instances) const {
  const Surface& surface = draw.look.surface;
  const bool isSurface = what_ == Of::Surfaces;
  if (isSurface && (surface.sway != 0 || draw.look.texture || draw.look.blendTexture || draw.painter))
    return {};
  const Life life = draw.mesh->GetLife();
  const std::uint32_t plain[] = {
      life.slot,
      life.generation,
      draw.subMesh,
      std::bit_cast<std::uint32_t>(surface.blendColor),
      static_cast<std::uint32_t>(surface.shading),
      surface.twoSided * 1u + surface.mirrored * 2u + surface.receivesShadows * 4u + surface.blends * 8u};
  const std::uint64_t kind = Digest(plain, sizeof plain);
  std::uint64_t whole = kind + draw.mesh->Revision();
  for (std::uint32_t i = draw.first; i < draw.first + draw.count; ++i) {
    const Instance& instance = instances[i];
    if (isSurface && instance.effects >> 16) return {};  // it trembles
    whole = Digest(&instance, isSurface ? sizeof instance : sizeof instance.rows, whole);
  }
  return {kind, whole};
}

int RestingCalls::Patience(std::uint64_t kind) const {
  const auto found = patience_.find(kind);
  return found == patience_.end() ? kWhile : found->second;
}

bool RestingCalls::Sort(const std::vector<DrawCall>& calls, const std::vector<Instance>& instances,
                        std::uint64_t scene) {
  resting_.clear();
  others_.clear();
  if (calls.size() <= kFew) {  // the camera of the interface must not end what is kept for the world's
    others_ = calls;
    return false;
  }
  std::vector<std::uint64_t> sights;
  std::unordered_map<std::uint64_t, Stay> stays;
  for (const DrawCall& draw : calls) {
    const Sight sight = SightOf(draw, instances);
    sights.push_back(sight.whole);
    if (!sight.whole) continue;
    const auto before = stays_.find(sight.whole);
    stays[sight.whole] = {sight.kind, before == stays_.end() ? 1 : before->second.pictures + 1};
  }
  stays_ = std::move(stays);

  bool isNew = false;
  if (scene != scene_) {
    scene_ = scene;
    isNew = !kept_.empty();
    kept_.clear();
  } else {
    std::size_t still = 0, found = 0;
    for (const auto& [sight, stay] : stays_) {
      still += stay.pictures >= Patience(stay.kind);
      found += kept_.contains(sight);
    }
    isNew = found < kept_.size() || still > found + kFew;
    if (isNew) {
      for (const auto& [sight, kind] : kept_) {
        if (!stays_.contains(sight)) patience_[kind] = std::min(Patience(kind) * 4, kLongest);
      }
      kept_.clear();
      for (const auto& [sight, stay] : stays_) {
        if (stay.pictures >= Patience(stay.kind)) kept_[sight] = stay.kind;
      }
    }
  }
  for (std::size_t i = 0; i < calls.size(); ++i) {
    (kept_.contains(sights[i]) ? resting_ : others_).push_back(calls[i]);
  }
  return isNew;
}

}  // namespace engine
