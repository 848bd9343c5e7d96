#include "utility/presentation/SimpleTooltip.h"

#include <algorithm>

#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Text.h"
#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "engine/tween/Tween.h"
#include "utility/presentation/BigTextSetter.h"

using engine::Finger;
using engine::RectTransform;

DESCRIBE(SimpleTooltip) {
  type.Field<&SimpleTooltip::screenPadding>("screenPadding");
  type.Field<&SimpleTooltip::textPadding>("textPadding");
  type.Field<&SimpleTooltip::pointerPadding>("pointerPadding");
  type.Field<&SimpleTooltip::positionRoot>("positionRoot");
  type.Field<&SimpleTooltip::textContainer>("textContainer");
  type.Field<&SimpleTooltip::pointer>("pointer");
  type.Field<&SimpleTooltip::textSetter>("textSetter");
}

namespace {

constexpr float kPop = 0.25f;

void Centre(RectTransform& part) {
  const glm::vec3 place = part.Owner().LocalPosition();
  part.Owner().SetLocalPosition({0, place.y, place.z});
}

bool TouchesInterface() {
  const auto& fingers = engine::Input::Current().Fingers();
  return std::any_of(fingers.begin(), fingers.end(),
                     [](const Finger& finger) { return finger.IsDown() && finger.isOverInterface; });
}

}  // namespace

void SimpleTooltip::Show(const std::string& text, glm::vec3 worldPosition, float duration) {
  currentText_ = text;
  textSetter->SetData(text);
  positionRoot->SetActive(true);  // before it moves: a rectangle that wakes goes to its own place
  positionRoot->SetPosition(worldPosition);
  const glm::vec3 place = positionRoot->LocalPosition();
  positionRoot->SetLocalPosition({place.x, place.y, 0});
  positionRoot->SetLocalScale(glm::vec3(1));
  Centre(*textContainer);
  Centre(*pointer);

  engine::Text* label = textSetter->TargetComponent();
  const float width = (label ? label->PreferredWidth() : 100) + 2 * textPadding;
  textContainer->SetSize(0, std::min(width, RectTransform::Of(Owner())->Size().x - 2 * screenPadding));
  KeepInside(*textContainer, screenPadding);
  KeepInside(*pointer, screenPadding + pointerPadding);

  StopAllRoutines();
  engine::Tweens::Stop(this);
  engine::ScaleTo(*positionRoot, glm::vec3(1), kPop)
      .From(glm::vec3(0))
      .SetEase(engine::Ease::OutBack)
      .SetId(this);
  showing_ = false;
  if (!Owner().IsActive()) return;
  StartRoutine(HideLater(duration));
  StartRoutine(Arm());
}

/// Moves a part sideways until it lies between the edges of the screen.
void SimpleTooltip::KeepInside(RectTransform& part, float padding) {
  const engine::Rect screen = RectTransform::Of(Owner())->OwnRect();
  const auto corners = part.WorldCorners();
  const float left = Owner().ToLocal(corners[0]).x - (screen.x + padding);
  const float right = Owner().ToLocal(corners[2]).x - (screen.xMax() - padding);
  const float move = right > 0 ? -right : std::max(-left, 0.0f);
  part.Owner().SetLocalPosition(part.Owner().LocalPosition() + glm::vec3(move, 0, 0));
}

engine::Routine SimpleTooltip::HideLater(float seconds) {
  float pace = 1;
  while (seconds > 1e-4f) {
    co_await engine::NextFrame();
    if (TouchesInterface()) pace = 4;
    seconds -= engine::Time().delta * pace;
  }
  Hide(true);
}

/// The touch that has opened it ends in this frame.
engine::Routine SimpleTooltip::Arm() {
  co_await engine::NextFrame();
  showing_ = true;
}

void SimpleTooltip::OnFrame() {
  const Finger* finger = showing_ ? engine::Input::Current().Find(0) : nullptr;
  if (finger && !finger->IsDown()) Hide(false);
}

void SimpleTooltip::Hide(bool animated) {
  currentText_.reset();
  showing_ = false;
  StopAllRoutines();
  engine::Tweens::Stop(this);
  if (!animated) {
    positionRoot->SetActive(false);
    return;
  }
  engine::ScaleTo(*positionRoot, glm::vec3(0), kPop)
      .SetEase(engine::Ease::InBack)
      .SetId(this)
      .OnComplete([root = positionRoot] { root->SetActive(false); });
}
