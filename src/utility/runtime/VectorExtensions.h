#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>

namespace Extensions {

// The stored form of vectors: 1|0.5|-2
std::string ToSerializeString(glm::vec2 v);
std::string ToSerializeString(glm::vec3 v);
std::string ToSerializeString(glm::vec4 v);

// The vector back. Too few parts give zero, a part that is no number gives 0 for that one.
glm::vec2 ToVector2(std::string_view s);
glm::vec3 ToVector3(std::string_view s);
glm::vec4 ToVector4(std::string_view s);

inline glm::vec3 Multiply(glm::vec3 a, glm::vec3 b) { return a * b; }

}  // namespace Extensions
