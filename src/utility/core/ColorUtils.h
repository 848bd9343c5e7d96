#pragma once
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Gradient.h"
#include "engine/base/Random.h"

namespace ElbrinExtra {

namespace ColorUtils {

inline constexpr engine::Color pink = engine::Color32{255, 105, 180};
inline constexpr engine::Color orange = engine::Color32{255, 162, 0};
inline constexpr engine::Color gold = engine::Color32{255, 208, 180};
inline constexpr engine::Color lightPink = engine::Color32{255, 182, 193};
inline constexpr engine::Color lightGreen = engine::Color32{11, 255, 111};
inline constexpr engine::Color lightBlue = engine::Color32{127, 232, 255};
inline constexpr engine::Color lightRed = engine::Color32{255, 89, 89};
inline constexpr engine::Color niceBlue = engine::Color32{51, 153, 255};
inline constexpr engine::Color assetPreviewBackground = engine::Color32{82, 82, 82};

enum class HSVValueType { Hue = 0, Saturation = 1, Value = 2 };
enum class BlendFunc { Add = 0, Multiply = 1, Halfway = 2, AlphaBlend = 3, AlphaAdd = 4 };

engine::Color RandomColor(bool rndAlpha = false, engine::Random& random = engine::Random::Shared());

// Hue, saturation and value from 0 to 1, each changed by its delta: `Shift` wraps around, `Offset` stops at
// the ends. What has no delta stays as it is.
engine::Color ShiftHSV(engine::Color c, float dh = 0, float ds = 0, float dv = 0);
engine::Color OffsetHSV(engine::Color c, float dh = 0, float ds = 0, float dv = 0);
float GetHSVValue(engine::Color c, HSVValueType type = HSVValueType::Hue);
glm::vec3 GetHSVVector(engine::Color c);
engine::Color FromHSVVector(glm::vec3 v);

engine::Color Blend(engine::Color src, engine::Color dst, BlendFunc blendFunc = BlendFunc::AlphaBlend);
engine::Color Invert(engine::Color src);

/// The colours at even distances.
engine::Gradient MakeGradient(const std::vector<engine::Color>& colors);
/// Each colour at its own time.
engine::Gradient MakeGradient(const std::vector<std::pair<engine::Color, float>>& colors);

/// The text between tags that colour it.
std::string ColoredText(std::string_view s, engine::Color c);
std::string RichTextTag(engine::Color c);  // "#3399FFFF"

}  // namespace ColorUtils

inline namespace ColorExtensions {

bool Compare(engine::Color32 c1, engine::Color32 c2, bool withAlpha = true);
engine::Color SetAlpha(engine::Color c, float a);

}  // namespace ColorExtensions

}  // namespace ElbrinExtra
