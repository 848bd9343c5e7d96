#pragma once
#include <optional>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/render/SpriteRenderer.h"
#include "utility/continuous/AContinuousAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Fades something that stands on its object, unless another one is named.
class AFader : public ASingleTween {
  DESCRIBED(AFader, ASingleTween)

 public:
  float toAlpha = 0;
  std::int32_t loops = 0;

  void Begin() override;
  void Revert() override;

 protected:
  /// Nothing when there is nothing to fade.
  virtual std::optional<float> Alpha() = 0;
  virtual void SetAlpha(float alpha) = 0;

 private:
  std::optional<float> cachedAlpha_;
};

class Fader : public AFader {
  DESCRIBED(Fader, AFader)
 public:
  engine::Ref<engine::Graphic> targetGraphic;

 protected:
  std::optional<float> Alpha() override;
  void SetAlpha(float alpha) override;
};

class SpriteFader : public AFader {
  DESCRIBED(SpriteFader, AFader)
 public:
  engine::Ref<engine::SpriteRenderer> targetSprite;

 protected:
  std::optional<float> Alpha() override;
  void SetAlpha(float alpha) override;
};

class CanvasGroupFader : public AFader {
  DESCRIBED(CanvasGroupFader, AFader)
 public:
  engine::Ref<engine::CanvasGroup> targetCanvasGroup;

 protected:
  std::optional<float> Alpha() override;
  void SetAlpha(float alpha) override;
};

}  // namespace ElbrinExtra::MonoAnim
