#include "utility/presentation/LocalTooltip.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"

DESCRIBE(LocalTooltip) {
  type.Field<&LocalTooltip::root>("root");
  type.Field<&LocalTooltip::hideOnScreenTap>("hideOnScreenTap");
  type.Property<&LocalTooltip::IsShowing>("IsShowing");
  type.Method<&LocalTooltip::Show>("Show");
  type.Method<&LocalTooltip::Hide>("Hide");
  type.Method<&LocalTooltip::HideImmediate>("HideImmediate");
}

namespace {
constexpr float kPop = 0.25f;
constexpr glm::vec3 kSmall{0.01f};
}  // namespace

void LocalTooltip::HideImmediate() {
  isShowing_ = false;
  engine::Tweens::Stop(root);
  root->SetActive(false);
  root->SetLocalScale(kSmall);
}

void LocalTooltip::Show() {
  if (isShowing_) return;
  isShowing_ = true;
  engine::Tweens::Stop(root);
  root->SetActive(true);
  engine::ScaleTo(*root, glm::vec3(1), kPop).SetEase(engine::Ease::OutBack).SetId(root).Link(Owner());
}

void LocalTooltip::Hide() {
  if (!isShowing_) return;
  isShowing_ = false;
  engine::Tweens::Stop(root);
  engine::ScaleTo(*root, kSmall, kPop).SetId(root).Link(Owner()).OnComplete([root = root] {
    root->SetActive(false);
  });
}

void LocalTooltip::OnFrame() {
  if (!isShowing_ || !hideOnScreenTap) return;
  const auto& fingers = engine::Input::Current().Fingers();
  const auto wentDown = [](const engine::Finger& finger) {
    return finger.phase == engine::FingerPhase::Down;
  };
  if (std::any_of(fingers.begin(), fingers.end(), wentDown)) Hide();
}
