/*
 * Enters the mask at the RectTransform of its owner while it is enabled, and notes the owner at
 * the canvas whenever the opening may have changed.
 */
#include "engine/canvas/Mask.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Mask) { type.Property<&Mask::Radius, &Mask::SetRadius>("radius").Stored(); }

void Mask::SetRadius(float radius) {
  radius_ = radius;
  OnMoved();
}

void Mask::SetMargin(glm::vec4 margin) {
  margin_ = margin;
  OnMoved();
}

Rect Mask::Opening() const {
  const Rect own = RectTransform::Need(Owner()).OwnRect();
  // With y upwards, the left and lower margins move the lower left corner, and the right and upper
  // ones the opposite corner. Negative margins narrow the opening.
  return Rect::Between(own.Position() - glm::vec2(margin_.x, margin_.w),
                       own.Max() + glm::vec2(margin_.z, margin_.y));
}

void Mask::OnEnable() {
  RectTransform::Need(Owner()).mask = this;
  Canvas::Note(Owner());
}

void Mask::OnDisable() {
  RectTransform& rect = RectTransform::Need(Owner());
  // Another mask may have taken the place since, and must keep it.
  if (rect.mask == this) rect.mask = nullptr;
  Canvas::Note(Owner());
}

void Mask::OnMoved() {
  if (IsActiveAndEnabled()) Canvas::Note(Owner());
}

}  // namespace engine
