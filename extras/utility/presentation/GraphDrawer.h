#pragma once
#include "engine/canvas/Pen.h"
#include "utility/presentation/Graph.h"

namespace ElbrinExtra::Graphing::GraphDrawer {

/// Draws all of it into a rectangle of a graphic.
void Draw(const Graph& graph, engine::Pen& pen, const engine::Rect& rect);

/// How the graph divides its rectangle.
struct Areas {
  Areas(const Graph& graph, const engine::Rect& rect);
  engine::Rect inner;         // all but a thin frame
  engine::Rect xBand, yBand;  // with the values of the axes; they meet in the lower left corner
  engine::Rect plot;
  engine::Rect values;  // the part of the plot that the axes measure
};

/// The lines in which a function is seen: it is out of sight between them.
std::vector<std::vector<glm::vec2>> LinesOf(const Graph& graph, const IGraphChannel& channel,
                                            const Areas& areas);

}  // namespace ElbrinExtra::Graphing::GraphDrawer
