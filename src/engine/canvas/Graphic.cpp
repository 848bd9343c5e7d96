/*
 * Keeps the drawing of a graphic and rebuilds it only when needed. Changes set a mark and notify
 * the canvas once; DrawFor then draws if the mark is set or the graphic is seen differently.
 * Enabling, disabling and moving in the hierarchy give up the known canvas and have it sought
 * again.
 */
#include "engine/canvas/Graphic.h"

#include "engine/canvas/Canvas.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Material.h"
#include "engine/scene/Runtime.h"

namespace engine {

DESCRIBE(Graphic) {
  type.Field<&Graphic::hitTarget>("hitTarget");
  type.Field<&Graphic::hitMargin>("hitMargin");
  type.Property<&Graphic::GetColor, &Graphic::SetColor>("color").Stored();
  type.Property<&Graphic::GetMaterial, &Graphic::SetMaterial>("material").Stored();
}

Material* Graphic::GetMaterial() const { return material_.Get(); }
void Graphic::SetMaterial(Ref<Material> material) { Change(material_, material); }

void Graphic::CrossfadeColor(const Color& color, float seconds, bool ignoreTimeScale, bool useAlpha,
                             bool useRgb) {
  // Parts that are not asked for keep their present value, so fading only alpha leaves the tint
  // alone.
  Color end = overlay_;
  if (useRgb) end = {color.r, color.g, color.b, end.a};
  if (useAlpha) end.a = color.a;
  // Must come before the early return, or an older fade would overwrite the colour set there.
  Tweens::Stop({this, "crossfade"});
  if (seconds <= 0 || end == overlay_ || !IsActiveAndEnabled()) return Change(overlay_, end);
  TweenTo<Color>([this] { return overlay_; }, [this](const Color& now) { Change(overlay_, now); }, end,
                 seconds)
      .SetEase(Ease::Linear)
      .SetPhase(TweenPhase::Frame, ignoreTimeScale)
      .SetId({this, "crossfade"})
      .Link(Owner());
}

void Graphic::CrossfadeAlpha(float alpha, float seconds, bool ignoreTimeScale) {
  CrossfadeColor({1, 1, 1, alpha}, seconds, ignoreTimeScale, true, false);
}

void Graphic::Changed() {
  hasChanged_ = true;
  Note();
}

void Graphic::Note() {
  if (isNoted_ || !IsActiveAndEnabled()) return;
  isNoted_ = true;
  if (Canvas* canvas = drawnBy_.Get()) {
    canvas->NoteChange(*this);
  } else {
    Canvas::Note(Owner());
  }
}

void Graphic::OnEnable() {
  Rectangle().graphic = this;
  hasChanged_ = true;
  FindCanvas();
}

void Graphic::OnDisable() {
  RectTransform& rect = Rectangle();
  // Another graphic may have taken this place since, and must keep it.
  if (rect.graphic == this) rect.graphic = nullptr;
  FindCanvas();
  drawing_ = {};
}

void Graphic::OnDestroy() { Tweens::Stop({this, "crossfade"}); }

// Needs no mark, because DrawFor notices a new place by itself.
void Graphic::OnMoved() { Note(); }

void Graphic::OnHierarchyChanged() { FindCanvas(); }

/// The canvas that it had, and the one that it has now, look through all their graphics.
void Graphic::FindCanvas() {
  if (Canvas* before = drawnBy_.Get()) before->Note();
  drawnBy_ = nullptr;
  // Keeps Note quiet until then, as the canvas looks through all its graphics anyway.
  isNoted_ = true;
  Canvas::Note(Owner());
}

void Graphic::DrawFor(const Seen& seen) {
  if (!hasChanged_ && seen == seen_) return;
  // Cleared before drawing, so that a change made during Draw leads to another drawing.
  hasChanged_ = false;
  seen_ = seen;
  drawing_.Clear();
  Pen pen(drawing_, seen.place, seen.pixels, seen.clip, seen.tint);
  detail::Guard("drawing", this, [this, &pen] { Draw(pen); });
}

}  // namespace engine
