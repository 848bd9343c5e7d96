/*
 * Turns what the pointer does and whether a control may be used into one look. The handlers only
 * keep two flags, over and pressed, and call Refresh, which picks a colour for the graphic and
 * lets Sink lower or raise the panel with its content. Whether the control works is asked anew
 * each time, so after a change in the groups around it somebody has to call RefreshBelow.
 */
#include "engine/canvas/Selectable.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/EventSystem.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/PanelStyle.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(StateColors) {
  type.Field<&StateColors::normal>("normal");
  type.Field<&StateColors::highlighted>("highlighted");
  type.Field<&StateColors::pressed>("pressed");
  type.Field<&StateColors::selected>("selected");
  type.Field<&StateColors::disabled>("disabled");
  type.Field<&StateColors::multiplier>("multiplier");
  type.Field<&StateColors::fadeSeconds>("fadeSeconds");
}

DESCRIBE(Selectable) {
  type.Field<&Selectable::colors>("colors");
  type.Field<&Selectable::graphic>("graphic");
  type.Field<&Selectable::content>("content");
  type.Property<&Selectable::Interactable, &Selectable::SetInteractable>("interactable").Stored();
}

void Selectable::SetInteractable(bool interactable) {
  if (interactable == interactable_) return;
  interactable_ = interactable;
  Refresh();
}

bool Selectable::IsInteractable() const { return interactable_ && CanvasGroup::AllowsInteraction(Owner()); }
bool Selectable::IsSelected() const { return EventSystem::Current().Selected() == &Owner(); }

void Selectable::OnPointerEnter(const PointerEvent& /*event*/) {
  isOver_ = true;
  Refresh();
}

void Selectable::OnPointerExit(const PointerEvent& /*event*/) {
  isOver_ = false;
  Refresh();
}

void Selectable::OnPointerDown(const PointerEvent& /*event*/) {
  if (!IsInteractable()) return;
  isPressed_ = true;
  Refresh();
}

void Selectable::OnPointerUp(const PointerEvent& /*event*/) {
  isPressed_ = false;
  Refresh();
}

void Selectable::OnEnable() { Refresh(true); }

void Selectable::OnDisable() {
  // No finger counts as over or down any more when it is enabled again. Sink is called directly
  // because Refresh does nothing for a control that is not active and enabled.
  isOver_ = isPressed_ = false;
  Sink(false);
}

void Selectable::Refresh(bool atOnce) {
  if (!IsActiveAndEnabled()) return;
  const bool works = IsInteractable();
  // A press is lost for good, so the control does not look pressed when it works again under the
  // same finger.
  if (!works) isPressed_ = false;
  // A finger that slides off raises the panel but keeps the press; sliding back lowers it again.
  const bool isDown = isPressed_ && isOver_;
  Graphic* shown = graphic ? graphic.Get() : Owner().Get<Graphic>();
  auto* image = dynamic_cast<Image*>(shown);
  if (image) image->SetDisabled(!works);
  // An image with a panel for the disabled state shows that instead, and the colour is then chosen
  // as if the control worked.
  const bool isTinted = !works && !(image && image->DisabledPanel());
  const Color& state = isTinted       ? colors.disabled
                       : isDown       ? colors.pressed
                       : IsSelected() ? colors.selected
                       : isOver_      ? colors.highlighted
                                      : colors.normal;
  const float m = colors.multiplier;
  if (shown) shown->CrossfadeColor(state * Color{m, m, m, 1}, atOnce ? 0 : colors.fadeSeconds, true);
  Sink(isDown);
}

void Selectable::Sink(bool isDown) {
  auto* image = dynamic_cast<Image*>(graphic ? graphic.Get() : Owner().Get<Graphic>());
  if (!image || !image->GetPanel()) return;
  image->SetPressed(isDown);
  const float depth = isDown ? image->GetPanel()->lip : 0;
  if (SceneObject* lying = content.Get()) {
    // Moves by the difference only, so other changes to the content's position survive. With a lip
    // of 6 it goes down 6, stays when refreshed while down, and comes up 6 again.
    lying->SetLocalPosition(lying->LocalPosition() + glm::vec3(0, sunk_ - depth, 0));
    sunk_ = depth;
  }
}

void Selectable::RefreshBelow(const SceneObject& object) {
  for (Selectable* control : object.GetAllInChildren<Selectable>()) control->Refresh();
}

}  // namespace engine
