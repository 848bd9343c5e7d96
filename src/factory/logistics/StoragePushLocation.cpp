#include "factory/logistics/StoragePushLocation.h"

#include <algorithm>
#include <cmath>

#include "engine/tween/Tween.h"
#include "factory/logistics/IPackage.h"

namespace {
engine::TweenId FlightOf(const engine::SceneObject& object) { return {&object, "flight"}; }
}  // namespace

void StopFlight(IPackage& package) { engine::Tweens::Stop(FlightOf(package.Transform())); }

void StoragePushLocation::CommonJump(IPackage& package, float height, float duration,
                                     std::function<void()> onComplete) const {
  engine::SceneObject& object = package.Transform();
  StopFlight(package);
  if (parent) object.SetParent(parent.Get());
  if (duration <= 0) {
    object.SetPose(position, rotation);
    if (onComplete) onComplete();
    return;
  }
  const glm::vec3 from = object.Position(), to = position;
  glm::quat start = object.Rotation();
  // Goods that are turned by half look the same.
  if (std::abs(glm::dot(start, rotation)) < std::sqrt(0.5f)) {
    start = glm::angleAxis(glm::pi<float>(), glm::vec3(0, 1, 0)) * start;
  }
  const glm::quat end = rotation;
  const auto fly = [&object, from, to, start, end, height](float t) {
    const glm::vec3 arc(0, 4 * height * t * (1 - t), 0);
    object.SetPose(glm::mix(from, to, t) + arc, glm::slerp(start, end, std::min(1.0f, t / 0.9f)));
  };
  engine::TweenNumber(0, 1, duration, fly)
      .SetEase(engine::Ease::Linear)
      .SetId(FlightOf(object))
      .Link(object, true)
      .OnComplete(std::move(onComplete));
}
