#include "utility/presentation/GraphDrawer.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/Align.h"
#include "engine/canvas/TextLayout.h"
#include "engine/text/Unicode.h"
#include "utility/core/MathExtensions.h"

using engine::Align;
using engine::Color;
using engine::Pen;
using engine::Rect;

namespace ElbrinExtra::Graphing {
namespace {

constexpr float kDivDotSize = 3;  // the length of a mark
constexpr float kXPixelStep = 4;  // from one look at a function to the next
constexpr float kLineWidth = 1.5f;

void Fill(Pen& pen, const Rect& box, const Color& color) {
  if (color.a > 0) pen.Panel(box, {.top = color, .bottom = color});
}
void Across(Pen& pen, float fromX, float toX, float y, const Color& color) {
  Fill(pen, {fromX, y - 0.5f, toX - fromX, 1}, color);
}
void Upright(Pen& pen, float x, float fromY, float toY, const Color& color) {
  Fill(pen, {x - 0.5f, fromY, 1, toY - fromY}, color);
}

void DrawLine(Pen& pen, const std::vector<glm::vec2>& points, const Color& color) {
  if (color.a <= 0) return;
  for (std::size_t i = 1; i < points.size(); ++i) {
    const glm::vec2 way = points[i] - points[i - 1];
    const float length = glm::length(way);
    if (length <= 0) continue;
    const Rect box{-kLineWidth / 2, -kLineWidth / 2, length + kLineWidth, kLineWidth};
    pen.Turned(points[i - 1], way / length)
        .Panel(box, {.top = color, .bottom = color, .radius = kLineWidth / 2});
  }
}

/// In one line, which may reach out of the box.
void Write(Pen& pen, const std::string& text, const GraphTextStyle& style, const Rect& box, Align align) {
  engine::StyledText styled{engine::ToCharacters(text), {}, {}};
  styled.parts.push_back({styled.text.size(), style.TextStyle()});
  engine::TextLayout layout;
  layout.SetText(std::move(styled));
  layout.Arrange(1e7f);
  const glm::vec2 room = box.Size() - layout.Size(), part = engine::PartOf(align);
  const glm::vec2 corner(box.x + room.x * part.x, box.yMax() - room.y * part.y);
  for (const engine::TextLayout::Letter& letter : layout.Letters()) {
    const engine::TextStyle& look = layout.StyleOf(letter);
    pen.Letter(*letter.face, letter.glyph, {corner.x + letter.place.x, corner.y - letter.place.y},
               {.size = letter.size, .bold = look.bold, .slanted = look.italic}, style.color);
  }
}

// ---- parts

void DrawAxes(Pen& pen, const Graph& graph, const GraphDrawer::Areas& areas) {
  const GraphAxisStyle &x = graph.style.X(), &y = graph.style.Y();
  const Rect &xBand = areas.xBand, &yBand = areas.yBand;
  // A value that belongs to both stands in their corner, once.
  const bool sharesMin = graph.xAxis.min == graph.yAxis.min;
  if (sharesMin) {
    const Rect corner{yBand.x, xBand.y, yBand.width - 4, xBand.height - 4};
    Write(pen, graph.xAxis.NameOf(graph.xAxis.min), x.limit, corner, Align::TopRight);
  }
  for (const auto& [value, at] : graph.xAxis.DoDivide(areas.values, true)) {
    if ((sharesMin && value == graph.xAxis.min) || at >= areas.values.xMax()) continue;
    Upright(pen, at, xBand.yMax() - kDivDotSize, xBand.yMax(), x.lineColor);
    Write(pen, graph.xAxis.NameOf(value), x.divide, {at - 1, xBand.y, 0, xBand.height - 4}, Align::Top);
  }
  for (const auto& [value, at] : graph.yAxis.DoDivide(areas.values, false)) {
    if ((sharesMin && value == graph.yAxis.min) || at >= areas.values.yMax()) continue;
    Across(pen, yBand.xMax() - kDivDotSize, yBand.xMax(), at, y.lineColor);
    Write(pen, graph.yAxis.NameOf(value), y.divide, {yBand.x, at, yBand.width - 4, 0}, Align::Right);
  }
  const float labels = xBand.height - static_cast<float>(x.divide.size) - 5;
  Write(pen, graph.xAxis.label, x.label, {xBand.x, xBand.y, xBand.width, labels}, Align::TopRight);
  Write(pen, graph.yAxis.label, y.label, {yBand.x, yBand.yMax() - 20, yBand.width - 3, 20}, Align::Right);
}

void DrawGrid(Pen& pen, const Graph& graph, const GraphDrawer::Areas& areas) {
  const Rect& plot = areas.plot;
  const GraphGridStyle& grid = graph.style.grid;
  Fill(pen, plot, grid.backColor);
  for (const auto& [value, at] : graph.xAxis.DoDivide(areas.values, true)) {
    if (at <= plot.xMax()) Upright(pen, at, plot.y, plot.yMax(), grid.lineColor);
  }
  for (const auto& [value, at] : graph.yAxis.DoDivide(areas.values, false)) {
    if (at <= plot.yMax()) Across(pen, plot.x, plot.xMax(), at, grid.lineColor);
  }
}

/// Where a function is looked at, at most once for each pixel.
std::vector<double> SamplesOf(const Graph& graph, const GraphDrawer::Areas& areas) {
  const Axis& axis = graph.xAxis;
  const double length = axis.max - axis.min;
  std::vector<double> samples;
  if (!(length > 0) || areas.values.width <= 0) return samples;
  if (graph.useNaturalStep) {
    const double step = std::max(
        {1.0, double{static_cast<double>(graph.naturalStep)}, std::ceil(length / areas.values.width)});
    for (int i = 0; axis.min + i * step <= axis.max; ++i) samples.push_back(axis.min + i * step);
  } else {
    for (float pixel = areas.plot.x; pixel <= areas.plot.xMax(); pixel += kXPixelStep) {
      samples.push_back(axis.min + length * (pixel - areas.values.x) / areas.values.width);
    }
  }
  return samples;
}

}  // namespace

GraphDrawer::Areas::Areas(const Graph& graph, const Rect& rect) {
  const float x = graph.style.X().size, y = graph.style.Y().size;
  inner = MathExtensions::Grown(rect, -1);
  xBand = {inner.x + y, inner.y, inner.width - y, x};
  yBand = {inner.x, inner.y + x, y, inner.height - x};
  plot = {xBand.x, yBand.y, xBand.width, yBand.height};
  values = {plot.x, plot.y, plot.width - 10, plot.height - 20};
}

std::vector<std::vector<glm::vec2>> GraphDrawer::LinesOf(const Graph& graph, const IGraphChannel& channel,
                                                         const Areas& areas) {
  const Rect& plot = areas.plot;
  std::vector<std::vector<glm::vec2>> lines;
  std::vector<glm::vec2> line;
  const auto end = [&] {
    if (line.size() >= 2) lines.push_back(line);
    line.clear();
  };
  for (const double x : SamplesOf(graph, areas)) {
    if (x < channel.MinX().value_or(x) || x > channel.MaxX().value_or(x)) continue;
    const double value = channel.GetValue(x);
    const double right = graph.xAxis.PixelOf(x, areas.values, true);
    const double up = graph.yAxis.PixelOf(value, areas.values, false);
    if (up >= plot.y && up <= plot.yMax()) {
      line.emplace_back(right, up);
      continue;
    }
    if (!line.empty() && std::isfinite(up)) {  // up to the edge where it leaves
      const glm::vec2 last = line.back();
      const double edge = up > plot.yMax() ? plot.yMax() : plot.y;
      const double across = last.x + (right - last.x) * ((edge - last.y) / (up - last.y));
      if (across >= plot.x && across <= plot.xMax()) line.emplace_back(across, edge);
    }
    end();
  }
  end();
  return lines;
}

void GraphDrawer::Draw(const Graph& graph, Pen& pen, const Rect& rect) {
  const Areas areas(graph, rect);
  const GraphStyle& style = graph.style;
  Fill(pen, rect, {0, 0, 0, 1});
  Fill(pen, areas.inner, style.bgColor);
  const float title = areas.xBand.height - static_cast<float>(style.X().divide.size) - 6;
  if (!graph.label.empty() && title > 0) {
    Write(pen, graph.label, style.label, {areas.inner.x + 30, areas.inner.y, areas.inner.width - 60, title},
          Align::Bottom);
  }
  DrawAxes(pen, graph, areas);
  DrawGrid(pen, graph, areas);
  if (!graph.Data) return;
  for (const auto& channel : graph.Data->Channels()) {
    for (const auto& line : LinesOf(graph, *channel, areas)) DrawLine(pen, line, channel->Color());
  }
}

}  // namespace ElbrinExtra::Graphing
