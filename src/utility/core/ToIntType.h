#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace ElbrinExtra {

/// How a number becomes a whole one.
enum class ToIntType { Floor = 0, Ceil = 1, Round = 2 };

// Halves are rounded to the even number; any other type cuts toward zero.
namespace ToIntTypeExt {

std::int32_t ToInt(ToIntType type, float f);
glm::ivec2 ToInt(ToIntType type, glm::vec2 v);
glm::ivec3 ToInt(ToIntType type, glm::vec3 v);
std::int64_t ToLong(ToIntType type, double f);

}  // namespace ToIntTypeExt

}  // namespace ElbrinExtra
