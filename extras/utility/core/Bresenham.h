#pragma once
#include <glm/vec2.hpp>
#include <vector>

/// Straight lines over the cells of a grid.
namespace ElbrinExtra::Bresenham {

/// The cells of a thin line, both ends included; each touches the next at an edge or a corner.
std::vector<glm::ivec2> SegmentCoordinates(glm::ivec2 from, glm::ivec2 to);
/// With the cells beside the line that a smoothed line would tint, too.
std::vector<glm::ivec2> SegmentCoordinatesAA(glm::ivec2 from, glm::ivec2 to);

}  // namespace ElbrinExtra::Bresenham
