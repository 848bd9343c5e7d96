#pragma once
#include <glm/mat4x4.hpp>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/render/DrawList.h"

namespace engine {

/// Parts what casts shadows into what has stood still for a while, whose shadows can be kept from picture to
/// picture, and the rest. A sun that looks elsewhere begins anew.
class RestingShadows {
 public:
  /// True when what rests is no longer the same, and has to be drawn again.
  bool Sort(const DrawList& list);
  const std::vector<DrawCall>& Resting() const { return resting_; }
  const std::vector<DrawCall>& Others() const { return others_; }

 private:
  using Shadow = std::uint64_t;  // another number for each that a call can cast
  static Shadow ShadowOf(const DrawList& list, const DrawCall& draw);

  glm::mat4 toSun_{0};
  std::unordered_map<Shadow, int> pictures_;  // that have shown it, one after the other
  std::unordered_set<Shadow> kept_;
  std::vector<DrawCall> resting_, others_;
};

}  // namespace engine
