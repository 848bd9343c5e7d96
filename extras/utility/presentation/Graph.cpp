#include "utility/presentation/Graph.h"

#include <algorithm>

#include "engine/canvas/TextLayout.h"
#include "engine/reflect/Describe.h"
#include "utility/core/ShortFormat.h"

namespace ElbrinExtra::Graphing {

DESCRIBE(Axis::Divide) {
  type.Field<&Divide::type>("type");
  type.Field<&Divide::count>("count");
  type.Field<&Divide::value>("value");
  type.Field<&Divide::pixels>("pixels");
}
DESCRIBE(Axis) {
  type.Field<&Axis::label>("label");
  type.Field<&Axis::min>("min");
  type.Field<&Axis::max>("max");
  type.Field<&Axis::divide>("divide");
}
DESCRIBE(GraphTextStyle) {
  type.Field<&GraphTextStyle::size>("size");
  type.Field<&GraphTextStyle::style>("style");
  type.Field<&GraphTextStyle::color>("color");
}
DESCRIBE(GraphAxisStyle) {
  type.Field<&GraphAxisStyle::size>("size");
  type.Field<&GraphAxisStyle::lineColor>("lineColor");
  type.Field<&GraphAxisStyle::label>("label");
  type.Field<&GraphAxisStyle::limit>("limit");
  type.Field<&GraphAxisStyle::divide>("divide");
}
DESCRIBE(GraphGridStyle) {
  type.Field<&GraphGridStyle::backColor>("backColor");
  type.Field<&GraphGridStyle::lineColor>("lineColor");
}
DESCRIBE(GraphLineStyle) {}
DESCRIBE(GraphStyle) {
  type.Field<&GraphStyle::bgColor>("bgColor");
  type.Field<&GraphStyle::sharedAxes>("sharedAxes");
  type.Field<&GraphStyle::label>("label");
  type.Field<&GraphStyle::axes>("axes");
  type.Field<&GraphStyle::xAxis>("xAxis");
  type.Field<&GraphStyle::yAxis>("yAxis");
  type.Field<&GraphStyle::grid>("grid");
  type.Field<&GraphStyle::line>("line");
}
DESCRIBE(Graph) {
  type.Field<&Graph::label>("label");
  type.Field<&Graph::useNaturalStep>("useNaturalStep");
  type.Field<&Graph::naturalStep>("naturalStep");
  type.Field<&Graph::xAxis>("xAxis");
  type.Field<&Graph::yAxis>("yAxis");
  type.Field<&Graph::style>("style");
}

std::vector<Axis::Mark> Axis::DoDivide(const engine::Rect& rect, bool horizontal) const {
  const double length = max - min, extent = horizontal ? rect.width : rect.height;
  const bool byPixels = divide.type == Divide::Type::Pixel;
  double step = byPixels ? length * divide.pixels / extent : divide.value;
  if (divide.type == Divide::Type::Count) step = length / (divide.count + 1);

  std::vector<double> values;
  if (step > 0 && length > 0 && extent > 0) {
    step = std::max(step, length / extent);  // a mark for each pixel at most
    const double end = byPixels ? max + step : max - 0.001f * length;
    for (int i = 0; min + i * step < end; ++i) values.push_back(min + i * step);
    if (!byPixels) values.push_back(max);
  } else {
    values = {min, max};
  }
  std::vector<Mark> marks;
  for (const double value : values) {
    marks.emplace_back(value, static_cast<float>(PixelOf(value, rect, horizontal)));
  }
  return marks;
}

double Axis::PixelOf(double value, const engine::Rect& rect, bool horizontal) const {
  const double from = horizontal ? rect.x : rect.y, extent = horizontal ? rect.width : rect.height;
  return max == min ? from : from + extent * ((value - min) / (max - min));
}

std::string Axis::NameOf(double value) const {
  return displayValueNameFunc ? displayValueNameFunc(value) : StringUtils::ShortFormat(value);
}

engine::TextStyle GraphTextStyle::TextStyle() const {
  engine::TextStyle text;
  text.size = static_cast<float>(size);
  text.bold = style == FontStyle::Bold || style == FontStyle::BoldAndItalic;
  text.italic = style == FontStyle::Italic || style == FontStyle::BoldAndItalic;
  text.color = color;
  return text;
}

}  // namespace ElbrinExtra::Graphing
