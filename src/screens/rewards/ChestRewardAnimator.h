#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

/// Something out of a chest, as it rises before the player. Its CanvasGroup shows and hides it.
class ChestRewardAnimator : public engine::Component {
  DESCRIBED(ChestRewardAnimator, engine::Component)

 public:
  engine::Ref<engine::SceneObject> glow, content;

  /// So many seconds until the glow stands still.
  void Animate(float duration, std::function<void()> onCompleted = {});
  void AnimateToHide(std::function<void()> onCompleted = {});
  void ResetUI() { SetAlpha(0); }

 private:
  void SetAlpha(float alpha);
};
