#include "factory/machines/works/Saw.h"

#include <glm/common.hpp>

#include "engine/reflect/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "factory/machines/works/LogMeasure.h"
#include "utility/runtime/TransformUtilities.h"

using namespace engine;

DESCRIBE(Saw) {
  type.Field<&Saw::saw>("saw");
  type.Field<&Saw::bladePos>("bladePos");
  type.Field<&Saw::length>("length");
  type.Field<&Saw::range>("range");
  type.Field<&Saw::handRoom>("handRoom");
}

namespace {

constexpr glm::vec3 kAway{-90, 0, 0}, kInHand{0, 0, 0}, kOnItsSide{0, 0, 90};

}  // namespace

void Saw::OnWake() {
  if (saw) originalPosY_ = saw->LocalPosition().y;
  Owner().SetActive(false);
}

void Saw::AttachToTransform(engine::Transform& hand) {
  handPos_ = &hand;
  Owner().SetPosition(hand.Position());
}

void Saw::OnLate() {
  if (attachedToHandPos_ && handPos_) Owner().SetPosition(handPos_->Position());
}

void Saw::SnapToOrigin() { saw->SetLocalPosition({0, 0, saw->LocalPosition().z}); }

/// The blade is measured in the space of the saw, so that neither its turn nor an earlier length counts.
void Saw::SetLength(float length) {
  const auto* blade = saw->GetInChildren<MeshRenderer>(true);
  if (!blade) return;
  const Bounds bounds = blade->LocalBounds().At(Owner().WorldToLocal() * blade->Owner().LocalToWorld());
  const float stretch = length / (Tavomir::Utilities::Max(bounds.size) + LogMeasure(handRoom));
  const glm::vec3 scale = Owner().LocalScale();
  Owner().SetLocalScale({scale.x, scale.y, stretch});
}

// ---- in and out

Tween Saw::Swing(engine::Transform& object, glm::vec3 eulerAngles, float speedScale) {
  return RotateLocalTo(object, FromEuler(eulerAngles), 0.3f / speedScale)
      .SetEase(Ease::Linear)
      .SetId({this, "swing"})
      .Link(Owner(), /*whenInactive=*/true);
}

void Saw::Show(float speedScale, Action action, bool dontRotate) {
  Tweens::Stop({this, "swing"});  // it may still be on its way out
  attachedToHandPos_ = true;
  if (handPos_) Owner().SetPosition(handPos_->Position());
  Owner().SetActive(true);
  Owner().SetLocalEuler(kAway);
  Swing(Owner(), kInHand, speedScale).OnComplete(std::move(action));
  if (!dontRotate) Swing(*saw, kOnItsSide, speedScale);
}

void Saw::Hide(float speedScale, Action action) {
  Tweens::Stop({this, "swing"});
  Swing(Owner(), kAway, speedScale);
  Swing(*saw, kInHand, speedScale).OnComplete([this, action = std::move(action)] {
    if (action) action();
    attachedToHandPos_ = false;
    Owner().SetActive(false);
  });
}

void Saw::SetRotation(glm::vec3 eulerAngles, const Action& action, float /*speedScale*/) {
  saw->SetLocalEuler(eulerAngles);
  if (action) action();
}

// ---- up and down

void Saw::SetProgress(float progress, bool tweened, float speedScale) {
  SetVerticalOffset(glm::mix(range, -range, glm::clamp(progress, 0.0f, 1.0f)), tweened, speedScale);
}

void Saw::SetVerticalOffset(float offset, bool tweened, float speedScale) {
  Tweens::Stop({this, "height"});
  glm::vec3 place = saw->LocalPosition();
  place.y = originalPosY_ + offset;
  if (!tweened) return saw->SetLocalPosition(place);
  MoveLocalTo(*saw, place, 0.5f / speedScale).SetId({this, "height"}).Link(Owner(), /*whenInactive=*/true);
}
