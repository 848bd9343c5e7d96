#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Rect.h"

// Geometry in the plane. A line is a point and a direction, a segment its two ends, a polygon its corners in
// order, closed from the last to the first.

namespace ElbrinExtra::Math2DUtils {

// ---- distances

float PointToRectSquared(glm::vec2 point, const engine::Rect& r);
/// `lp` itself when the direction is zero.
glm::vec2 ClosestPointOnLine(glm::vec2 p, glm::vec2 lp, glm::vec2 ld);
float PointToLineSquared(glm::vec2 point, glm::vec2 lp, glm::vec2 ld);
glm::vec2 ClosestPointOnSegment(glm::vec2 p, glm::vec2 sa, glm::vec2 sb);
float PointToSegmentSquared(glm::vec2 point, glm::vec2 sa, glm::vec2 sb);
float SegmentToSegmentSquared(glm::vec2 s1a, glm::vec2 s1b, glm::vec2 s2a, glm::vec2 s2b);

// ---- crossings

struct Crossing {
  std::optional<glm::vec2> point;
  bool overlap = false;  // both lie on one endless line, however far apart they are on it
};

Crossing LinesIntersect(glm::vec2 p1, glm::vec2 d1, glm::vec2 p2, glm::vec2 d2);
Crossing SegmentsIntersect(glm::vec2 s1a, glm::vec2 s1b, glm::vec2 s2a, glm::vec2 s2b);
/// A line with a segment.
Crossing LineSegmentIntersect(glm::vec2 p, glm::vec2 d, glm::vec2 sa, glm::vec2 sb);
/// Where the segment crosses the edges: the closing edge first, then along the polygon.
std::vector<glm::vec2> SegmentPolyIntersect(glm::vec2 sa, glm::vec2 sb, std::span<const glm::vec2> poly);
bool IsPointInSegmentRect(glm::vec2 p, glm::vec2 sa, glm::vec2 sb);
bool AreParallel(glm::vec2 d1, glm::vec2 d2);
/// On a grid: v2 is parallel when it ends in the cell where v1, stretched to its x, does (cut toward zero).
bool AreParallel(glm::ivec2 v1, glm::ivec2 v2);

// ---- points in shapes

bool IsPointInTriangle(glm::vec2 pt, glm::vec2 v1, glm::vec2 v2, glm::vec2 v3);
bool IsPointInPoly(glm::vec2 p, std::span<const glm::vec2> poly, bool preBoundsCheck = false);
/// Only for slanted segments: one that is parallel to an axis holds no point at all.
bool IsPointOnSegment(glm::vec2 p, glm::vec2 sa, glm::vec2 sb);

// ---- many points

engine::Rect GetVectorsRect(glm::vec2 v1, glm::vec2 v2, glm::vec2 v3);
engine::Rect GetVectorsRect(std::span<const glm::vec2> vs);
engine::Rect GetVectorsRect(std::span<const glm::ivec2> vecs);
glm::vec2 AverageVectors(std::span<const glm::vec2> vs);

// ---- polygons

bool IsPolyClockwise(std::span<const glm::vec2> vs);
/// For each corner the way out of the polygon, so long that the edges beside it move out by 1.
std::vector<glm::vec2> GetPolyOutwards(std::span<const glm::vec2> vs);
/// The outline of a band along an open line. Fewer than two points come back as they are.
std::vector<glm::vec2> ExpandPolyline(std::span<const glm::vec2> vs, float thicknessHalf);
/// Cuts off the loops that edges make with the edge after the next.
std::vector<glm::vec2> RemovePolygonIntersections(std::span<const glm::vec2> poly);
/// The outline of what a rectangle covers while it moves by `off`.
std::vector<glm::vec2> RectOffsetIntoPolygon(const engine::Rect& rect, glm::vec2 off);

}  // namespace ElbrinExtra::Math2DUtils
