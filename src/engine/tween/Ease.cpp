/*
 * Turns a share of time into a share of change. EaseAt splits the enum value into a family and a
 * form, and builds the Out and InOut forms by mirroring what In returns, so a new family needs one
 * formula here and three enum entries in a row.
 */
#include "engine/tween/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

float Bounce(float t) {  // thrown down at its target: four arcs, each lower than the one before
  constexpr float n = 7.5625f, d = 2.75f;
  // Neighbouring arcs meet at 1: at t = 1 / 2.75 the first gives 1, and the second 0.25 + 0.75.
  const auto arc = [&](float middle, float foot) { return n * (t - middle / d) * (t - middle / d) + foot; };
  if (t < 1 / d) return arc(0, 0);
  if (t < 2 / d) return arc(1.5f, 0.75f);
  if (t < 2.5f / d) return arc(2.25f, 0.9375f);
  return arc(2.625f, 0.984375f);
}

/// The "In" form of each family; the others are this one mirrored.
float In(Ease family, float t) {
  switch (family) {
    case Ease::InSine:
      return 1 - std::cos(t * kPi / 2);
    case Ease::InQuad:
      return t * t;
    case Ease::InCubic:
      return t * t * t;
    case Ease::InQuart:
      return t * t * t * t;
    case Ease::InQuint:
      return t * t * t * t * t;
    case Ease::InExpo:
      // The formula alone would give 1/1024 at 0, a small jump at the start.
      return t <= 0 ? 0 : std::exp2(10 * (t - 1));
    case Ease::InCirc:
      return 1 - std::sqrt(std::fmax(0.0f, 1 - t * t));
    case Ease::InElastic:
      if (t <= 0 || t >= 1) return t;
      return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f);
    case Ease::InBack:
      return t * t * (2.70158f * t - 1.70158f);
    case Ease::InBounce:
      return 1 - Bounce(1 - t);
    default:
      return t;
  }
}

}  // namespace

float EaseAt(Ease ease, float t) {
  if (ease == Ease::Linear) return t;
  // OutCubic is 8, so number is 7: 7 / 3 * 3 + 1 = 7 is InCubic, and 7 % 3 = 1 picks the Out form.
  // This rests on the order of the enum.
  const int number = static_cast<int>(ease) - 1;
  const auto family = static_cast<Ease>(number / 3 * 3 + 1);
  switch (number % 3) {
    case 0:
      return In(family, t);
    case 1:
      return 1 - In(family, 1 - t);
    default:
      return t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2;
  }
}

}  // namespace engine
