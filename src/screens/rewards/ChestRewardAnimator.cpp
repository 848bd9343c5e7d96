#include "screens/rewards/ChestRewardAnimator.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"

using engine::Ease;

DESCRIBE(ChestRewardAnimator) {
  type.Field<&ChestRewardAnimator::glow>("glow");
  type.Field<&ChestRewardAnimator::content>("content");
}

void ChestRewardAnimator::SetAlpha(float alpha) {
  if (auto* group = Owner().Get<engine::CanvasGroup>()) group->SetAlpha(alpha);
}

void ChestRewardAnimator::Animate(float duration, std::function<void()> onCompleted) {
  constexpr float kBelow = 500, kRise = 0.3f, kAppear = 0.5f;
  engine::Tweens::Complete(this);  // it is where it belongs
  const glm::vec3 place = Owner().LocalPosition();
  ResetUI();
  engine::TweenNumber(0, 1, kAppear, [this](float alpha) { SetAlpha(alpha); }).SetId(this).Link(Owner());

  Owner().SetLocalPosition(place - glm::vec3(0, kBelow, 0));
  engine::MoveLocalTo(Owner(), place, kRise).SetEase(Ease::OutQuad).SetId(this);
  engine::ScaleTo(Owner(), glm::vec3(1), kRise).From(glm::vec3(0.5f)).SetEase(Ease::OutQuad).SetId(this);
  engine::ScaleTo(*content, glm::vec3(1), kAppear).From(glm::vec3(0.3f)).SetEase(Ease::OutQuad).SetId(this);
  engine::ScaleTo(*glow, glm::vec3(1), duration)
      .From(glm::vec3(0.8f))
      .SetId(this)
      .OnComplete(std::move(onCompleted));
}

void ChestRewardAnimator::AnimateToHide(std::function<void()> onCompleted) {
  engine::ScaleTo(*glow, glm::vec3(0.5f), 0.5f).SetId(this).OnComplete(std::move(onCompleted));
}
