#pragma once
#include <array>
#include <cstddef>
#include <glm/vec2.hpp>
#include <vector>

// Flat outlines of solid shapes.

namespace engine {

std::vector<glm::vec2> Counterclockwise(std::vector<glm::vec2> outline);
std::vector<glm::vec2> RoundCorners(const std::vector<glm::vec2>& outline, float radius);
/// Moves every edge of a counter-clockwise outline inwards.
std::vector<glm::vec2> Inset(const std::vector<glm::vec2>& outline, float distance);
/// A curve through all points.
std::vector<glm::vec2> SmoothLine(const std::vector<glm::vec2>& points);
/// The triangles that fill a counter-clockwise outline, as places in it. Holes lie inside it and apart from
/// each other; their points are counted on from those of the outline.
std::vector<std::array<std::size_t, 3>> Triangulate(const std::vector<glm::vec2>& outline,
                                                    const std::vector<std::vector<glm::vec2>>& holes = {});

}  // namespace engine
