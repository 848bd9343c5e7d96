#include "utility/core/ColorUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"

using engine::Clamp01;
using engine::Color;

namespace ElbrinExtra {
namespace {

Color operator+(Color a, Color b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
Color operator-(Color a, Color b) { return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a}; }
Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
Color operator*(Color c, float f) { return c * Color{f, f, f, f}; }

/// The part behind the point, counted up from the whole number below.
float Wrap01(float x) {
  x = std::fmod(x, 1.0f);
  return x < 0 ? std::fmod(x + 1, 1.0f) : x;
}

Color ChangeHSV(Color c, glm::vec3 delta, float (*limit)(float)) {
  glm::vec3 hsv = ColorUtils::GetHSVVector(c);
  for (int i = 0; i < 3; ++i) {
    if (delta[i] != 0) hsv[i] = limit(hsv[i] + delta[i]);
  }
  return SetAlpha(ColorUtils::FromHSVVector(hsv), c.a);
}

}  // namespace

namespace ColorUtils {

Color RandomColor(bool rndAlpha, engine::Random& random) {
  Color c;
  c.r = random.Value();
  c.g = random.Value();
  c.b = random.Value();
  if (rndAlpha) c.a = random.Value();
  return c;
}

Color ShiftHSV(Color c, float dh, float ds, float dv) { return ChangeHSV(c, {dh, ds, dv}, &Wrap01); }
Color OffsetHSV(Color c, float dh, float ds, float dv) { return ChangeHSV(c, {dh, ds, dv}, &Clamp01); }

float GetHSVValue(Color c, HSVValueType type) {
  const glm::vec3 hsv = GetHSVVector(c);
  switch (type) {
    case HSVValueType::Hue:
      return hsv.x;
    case HSVValueType::Saturation:
      return hsv.y;
    case HSVValueType::Value:
      return hsv.z;
  }
  return 0;
}

glm::vec3 GetHSVVector(Color c) {
  const float value = std::max({c.r, c.g, c.b});
  const float range = value - std::min({c.r, c.g, c.b});
  if (!(range > 0)) return {0, 0, value};
  float sixths = 0;
  if (value == c.r) {
    sixths = (c.g - c.b) / range;
  } else if (value == c.g) {
    sixths = 2 + (c.b - c.r) / range;
  } else {
    sixths = 4 + (c.r - c.g) / range;
  }
  return {(sixths < 0 ? sixths + 6 : sixths) / 6, range / value, value};
}

Color FromHSVVector(glm::vec3 v) {
  // Each channel is a trapezium over the hue, a third of the circle apart from the others.
  const auto channel = [v](float turn) {
    const float distance = std::abs(Wrap01(v.x + turn) * 6 - 3);
    return Clamp01(v.z * (1 - v.y * (1 - Clamp01(distance - 1))));
  };
  return {channel(0), channel(2.0f / 3), channel(1.0f / 3), 1};
}

Color Blend(Color src, Color dst, BlendFunc blendFunc) {
  switch (blendFunc) {
    case BlendFunc::Add:
      return src + dst;
    case BlendFunc::Multiply:
      return src * dst;
    case BlendFunc::Halfway:
      return (src + dst) * 0.5f;
    case BlendFunc::AlphaBlend:
      return src * src.a + dst * (1 - src.a);
    case BlendFunc::AlphaAdd:
      return SetAlpha(dst + (src - dst) * Clamp01(src.a), Clamp01(src.a + dst.a));
  }
  return src;
}

Color Invert(Color src) { return {1 - src.r, 1 - src.g, 1 - src.b, src.a}; }

engine::Gradient MakeGradient(const std::vector<Color>& colors) {
  if (colors.empty()) return {};
  const float step = colors.size() > 1 ? 1.0f / static_cast<float>(colors.size() - 1) : 0;
  std::vector<std::pair<Color, float>> timed;
  for (const Color& color : colors) timed.emplace_back(color, static_cast<float>(timed.size()) * step);
  return MakeGradient(timed);
}

engine::Gradient MakeGradient(const std::vector<std::pair<Color, float>>& colors) {
  engine::Gradient gradient{{}, {}};
  for (const auto& [color, time] : colors) {
    gradient.colorKeys.push_back({color, time});
    gradient.alphaKeys.push_back({color.a, time});
  }
  return gradient;
}

std::string ColoredText(std::string_view s, Color c) {
  return "<color=" + RichTextTag(c) + ">" + std::string(s) + "</color>";
}

std::string RichTextTag(Color c) {
  std::string tag = "#";
  for (const float channel : {c.r, c.g, c.b, c.a}) {
    const int byte = std::clamp(engine::RoundToInt(channel * 255), 0, 255);
    tag += "0123456789ABCDEF"[byte >> 4];
    tag += "0123456789ABCDEF"[byte & 15];
  }
  return tag;
}

}  // namespace ColorUtils

inline namespace ColorExtensions {

bool Compare(engine::Color32 c1, engine::Color32 c2, bool withAlpha) {
  return c1.r == c2.r && c1.g == c2.g && c1.b == c2.b && (!withAlpha || c1.a == c2.a);
}

Color SetAlpha(Color c, float a) {
  c.a = a;
  return c;
}

}  // namespace ColorExtensions

}  // namespace ElbrinExtra
