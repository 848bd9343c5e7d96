/*
 * Draws evenly spaced dots along a rounded rectangle, either a fixed number or as many as fit its
 * circumference. Draw works everything out anew from the fields, and rotationShift moves all dots
 * together. OnFrame advances that shift while there is a speed.
 */
#include "utility/interface/UIDashedOutline.h"

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/time/FrameTime.h"
#include "utility/interface/RoundedRect.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(UIDashedOutline) {
  type.Field<&UIDashedOutline::sprite>("sprite");
  type.Field<&UIDashedOutline::cornersRoundness>("cornersRoundness");
  type.Field<&UIDashedOutline::rotationSpeed>("rotationSpeed");
  type.Field<&UIDashedOutline::rotationInCircumference>("rotationInCircumference");
  type.Field<&UIDashedOutline::dotSize>("dotSize");
  type.Field<&UIDashedOutline::useDotSpacing>("useDotSpacing");
  type.Field<&UIDashedOutline::dotSpacing>("dotSpacing");
  type.Field<&UIDashedOutline::dotCount>("dotCount");
  type.Field<&UIDashedOutline::rotationShift>("rotationShift");
}

namespace {

constexpr int kMostDots = 4096;

RoundedRect OutlineOf(const UIDashedOutline& ring) {
  const Rect box = ring.Rectangle().OwnRect();
  return {box.Position(), box.Max(), ring.cornersRoundness};
}

int CountDots(const UIDashedOutline& ring, const RoundedRect& outline) {
  if (!ring.useDotSpacing) return std::min(ring.dotCount, kMostDots);
  // A dot of length 20 with spacing 0.5 takes 30, so a circumference of 600 holds 20 dots. A
  // length of zero or less gives none, which also avoids dividing by zero.
  const float each = ring.dotSize.y * (ring.dotSpacing + 1);
  return each > 0 ? std::min(ToInt(outline.Circumference() / each), kMostDots) : 0;
}

}  // namespace

void UIDashedOutline::Draw(Pen& pen) {
  const RoundedRect outline = OutlineOf(*this);
  const int count = CountDots(*this, outline);
  const Rect dot{-dotSize.x / 2, -dotSize.y / 2, dotSize.x, dotSize.y};
  for (int i = 0; i < count; ++i) {
    const float at = static_cast<float>(i) / static_cast<float>(count) + rotationShift;
    const auto [point, ahead] = outline.GetPoint(at, true);
    // This is `ahead` turned a quarter clockwise, (0, 1) giving (1, 0), so that the dot's length
    // follows the outline.
    Pen turned = pen.Turned(point, {ahead.y, -ahead.x});
    sprite ? turned.Picture(*sprite, dot, GetColor(), dotSize)
           : turned.Panel(dot, {.top = GetColor(), .bottom = GetColor()});
  }
}

void UIDashedOutline::ShiftRotation(float dt, bool rebuild) {
  const float unit = rotationInCircumference ? OutlineOf(*this).Circumference() : 1;
  // The shift counts in whole turns: 60 units a second on a circumference of 600 add 0.05 in half
  // a second. An outline without length leaves it as it is.
  if (unit > 0) rotationShift += rotationSpeed * dt / unit;
  if (rebuild) Changed();
}

void UIDashedOutline::OnFrame() {
  if (rotationSpeed != 0) ShiftRotation(Time().delta, true);
}

}  // namespace ElbrinExtra
