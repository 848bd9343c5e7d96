#pragma once
#include <glm/vec2.hpp>
#include <utility>
#include <vector>

namespace ElbrinExtra::DrawingGenerator {

/// The lines of a rectangle filled with diagonals: its four edges, then the diagonals from its left to its
/// right, `spacing` apart along the top. Too small a spacing leaves the edges alone.
std::vector<std::pair<glm::vec2, glm::vec2>> GenerateCrossedRectLines(glm::vec2 from, glm::vec2 to,
                                                                      float spacing, float offset);

}  // namespace ElbrinExtra::DrawingGenerator
