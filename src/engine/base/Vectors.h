#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

// Space: x is right, y up, z forward. A turn of +90 degrees about up takes forward to the right.

namespace engine {

inline constexpr glm::vec3 kRight{1, 0, 0}, kUp{0, 1, 0}, kForward{0, 0, 1};

/// Angles in degrees about x, y and z; applied z first, then x, then y.
glm::quat FromEuler(glm::vec3 degrees);
/// The same angles back, each from 0 up to 360.
glm::vec3 ToEuler(const glm::quat& rotation);
/// Turns forward into `direction` and up as near to `up` as it goes; none for a direction without length.
glm::quat LookRotation(glm::vec3 direction, glm::vec3 up = kUp);

/// The angle between two directions in degrees, from 0 to 180; 0 when one of them has no length.
float Angle(glm::vec2 a, glm::vec2 b);
float Angle(glm::vec3 a, glm::vec3 b);
/// The same direction with length 1; zero for what is too short to have a direction.
glm::vec2 Normalized(glm::vec2 v);
glm::vec3 Normalized(glm::vec3 v);
/// Turns and stretches a into b, the short way round; opposite ones turn about up.
glm::vec3 Slerp(glm::vec3 a, glm::vec3 b, float t);

// Equal as far as the game can tell.
bool Same(glm::vec2 a, glm::vec2 b);
bool Same(glm::vec3 a, glm::vec3 b);
bool Same(glm::vec4 a, glm::vec4 b);
bool Same(const glm::quat& a, const glm::quat& b);

}  // namespace engine
