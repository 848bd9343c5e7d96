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
  if (randomizeScale) SetScale(engine::Random::Shared().Range(0.8f, 1.2f));
}

void BackgroundMover::SetScale(float scale) { Owner().SetLocalScale(glm::vec3(scale)); }
glm::vec3 BackgroundMover::Pos() const { return Owner().LocalPosition(); }
void BackgroundMover::SetPos(glm::vec3 pos) { Owner().SetLocalPosition(pos); }
float BackgroundMover::ImageWidth() const { return engine::RectTransform::Need(Owner()).Size().x; }
float BackgroundMover::LowerBound() const { return bound_->Size().x * -0.5f; }
bool BackgroundMover::OutOfTheScreen() const { return bound_ && X() + ImageWidth() * 0.5f < LowerBound(); }

void BackgroundMover::OnFrame() { SetPos(Pos() - glm::vec3(movingSpeed * engine::Time().delta, 0, 0)); }

/// Once all images of the strip have moved, or there would be a gap.
void BackgroundMover::OnLate() {
  if (OutOfTheScreen() && !std::exchange(triggered_, true)) OnOutOfScreen(*this);
}
