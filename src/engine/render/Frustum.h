#pragma once
#include "engine/render/DrawList.h"

namespace engine {

/// What a view can see.
class Frustum {
 public:
  explicit Frustum(const glm::mat4& toClip) : Frustum(toClip, glm::vec3(0), 0) {}
  /// Also what comes into sight while it falls in a direction, down to a height.
  Frustum(const glm::mat4& toClip, const glm::vec3& falls, float lowest);
  /// A sphere: centre and radius.
  bool Meets(const glm::vec4& sphere) const {
    const auto outside = [this, &sphere](const Planes& p) {
      return p.x * sphere.x + p.y * sphere.y + p.z * sphere.z + p.w <= -sphere.w;
    };
    const auto any = reinterpret_cast<Two>(outside(planes_[0]) | outside(planes_[1]));
    return !(any[0] | any[1]);
  }

 private:
  // Four planes are tested at once. Of the eight, the last two let everything pass.
  using Four = float __attribute__((vector_size(16)));
  using Two = long long __attribute__((vector_size(16)));
  struct Planes {
    Four x, y, z, w;
  };
  Planes planes_[2];
};

}  // namespace engine
