#include "utility/continuous/Fader.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/presentation/RectExtensions.h"

using namespace engine;

namespace ElbrinExtra::MonoAnim {

DESCRIBE(AFader) {
  type.Field<&AFader::toAlpha>("toAlpha");
  type.Field<&AFader::loops>("loops");
}
DESCRIBE(Fader) { type.Field<&Fader::targetGraphic>("targetGraphic"); }
DESCRIBE(SpriteFader) { type.Field<&SpriteFader::targetSprite>("targetSprite"); }
DESCRIBE(CanvasGroupFader) { type.Field<&CanvasGroupFader::targetCanvasGroup>("targetCanvasGroup"); }

namespace {

template <class T> T* Find(const Component& fader, Ref<T>& target) {
  if (!target) target = fader.Owner().Get<T>();
  return target.Get();
}

}  // namespace

void AFader::Begin() {
  Tweens::Stop(TweenID());
  cachedAlpha_ = Alpha();
  if (!cachedAlpha_) return;
  const Ref<AFader> self(this);
  Play(TweenTo<float>([self] { return self ? self->Alpha().value_or(0) : 0; },
                      [self](const float& alpha) {
                        if (self && self->Alpha()) self->SetAlpha(alpha);
                      },
                      toAlpha, time))
      .SetLoops(loops);
}

void AFader::Revert() {
  Tweens::Stop(TweenID());
  if (cachedAlpha_ && Alpha()) SetAlpha(*cachedAlpha_);
}

std::optional<float> Fader::Alpha() {
  const Graphic* graphic = Find(*this, targetGraphic);
  return graphic ? std::optional(graphic->GetColor().a) : std::nullopt;
}
void Fader::SetAlpha(float alpha) { ObjectExtensions::SetAlpha(*targetGraphic, alpha); }

std::optional<float> SpriteFader::Alpha() {
  const SpriteRenderer* sprite = Find(*this, targetSprite);
  return sprite ? std::optional(sprite->GetColor().a) : std::nullopt;
}
void SpriteFader::SetAlpha(float alpha) {
  Color color = targetSprite->GetColor();
  color.a = alpha;
  targetSprite->SetColor(color);
}

std::optional<float> CanvasGroupFader::Alpha() {
  const CanvasGroup* group = Find(*this, targetCanvasGroup);
  return group ? std::optional(group->Alpha()) : std::nullopt;
}
void CanvasGroupFader::SetAlpha(float alpha) { targetCanvasGroup->SetAlpha(alpha); }

}  // namespace ElbrinExtra::MonoAnim
