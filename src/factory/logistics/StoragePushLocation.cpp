#include "factory/logistics/StoragePushLocation.h"

#include <algorithm>
#include <cmath>

#include "engine/tween/Tween.h"
#include "factory/logistics/IPackage.h"

namespace {
engine::TweenId FlightOf(const IPackage& package) { return {&package.Transform(), "flight"}; }
}  // namespace

bool IsFlying(const IPackage& package) { return engine::Tweens::IsAlive(FlightOf(package)); }
void StopFlight(const IPackage& package) { engine::Tweens::Stop(FlightOf(package)); }
void CompleteFlight(const IPackage& package) { engine::Tweens::Complete(FlightOf(package)); }

StoragePushLocation::StoragePushLocation(engine::SceneObject& t)
    : parent(&t), location(t), localLocation(glm::mat4(1), true) {}

StoragePushLocation::StoragePushLocation(engine::SceneObject& t, const LocationData& loc, bool toLocal)
    : parent(&t),
      location(toLocal ? loc : LocationData(t.LocalToWorld() * loc.matrix)),
      localLocation(toLocal ? LocationData(t.WorldToLocal() * loc.matrix, true) : loc) {}

void StoragePushLocation::CommonJump(IPackage& package, float height, float duration, bool reduceFlip,
                                     std::function<void()> onComplete) const {
  engine::SceneObject& object = package.Transform();
  StopFlight(package);
  object.SetParent(parent.Get());
  const glm::vec3 to = localLocation.Position() + glm::vec3(0, isFoot ? package.Size().y / 2 : 0, 0);
  const glm::quat end = localLocation.Rotation();
  if (duration <= 0) {
    object.SetLocalPosition(to);
    object.SetLocalRotation(end);
    if (onComplete) onComplete();
    return;
  }
  if (reduceFlip) {
    glm::vec3 angles = object.LocalEuler();
    const float goal = localLocation.EulerAngles().y;
    angles.y = goal + std::remainder(angles.y - goal, 180.0f);
    object.SetLocalEuler(angles);
  }
  const auto fly = [&object, from = object.LocalPosition(), to, start = object.LocalRotation(), end,
                    height](float t) {
    object.SetLocalPosition(glm::mix(from, to, t) + glm::vec3(0, 4 * height * t * (1 - t), 0));
    object.SetLocalRotation(glm::slerp(start, end, std::min(1.0f, t / 0.9f)));
  };
  engine::TweenNumber(0, 1, duration, fly)
      .SetEase(engine::Ease::Linear)
      .SetId(FlightOf(package))
      .Link(object)
      .OnComplete(std::move(onComplete));
}
