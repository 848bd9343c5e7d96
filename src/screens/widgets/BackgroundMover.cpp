#include "screens/widgets/BackgroundMover.h"

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

DESCRIBE(BackgroundMover) {
  type.Field<&BackgroundMover::movingSpeed>("movingSpeed");
  type.Field<&BackgroundMover::randomizeScale>("randomizeScale");
}

void BackgroundMover::Setup(engine::RectTransform& bound) {
  bound_ = &bound;
  if (randomizeScale) Owner().SetLocalScale(glm::vec3(engine::Random::Shared().Range(0.8f, 1.2f)));
}

float BackgroundMover::X() const { return Owner().LocalPosition().x; }
float BackgroundMover::ImageWidth() const { return engine::RectTransform::Need(Owner()).Size().x; }
bool BackgroundMover::OutOfTheScreen() const {
  return bound_ && X() + ImageWidth() * 0.5f < bound_->Size().x * -0.5f;
}

void BackgroundMover::MoveTo(float x) {
  const glm::vec3 place = Owner().LocalPosition();
  Owner().SetLocalPosition({x, place.y, place.z});
  triggered_ = false;
}

void BackgroundMover::OnFrame() {
  Owner().SetLocalPosition(Owner().LocalPosition() - glm::vec3(movingSpeed * engine::Time().delta, 0, 0));
}

/// Once all images of the strip have moved, or there would be a gap.
void BackgroundMover::OnLate() {
  if (OutOfTheScreen() && !std::exchange(triggered_, true)) OnOutOfScreen(*this);
}
