#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Rect.h"
#include "engine/reflect/Type.h"

// A plot of functions, for developers. GraphDrawer shows it.

namespace engine {
struct TextStyle;
}

namespace ElbrinExtra::Graphing {

/// One function.
class IGraphChannel {
 public:
  virtual ~IGraphChannel() = default;
  virtual std::string Label() const = 0;
  virtual engine::Color Color() const = 0;
  // Where it begins and ends; nothing for all that is seen.
  virtual std::optional<double> MinX() const = 0;
  virtual std::optional<double> MaxX() const = 0;
  virtual double GetValue(double x) const = 0;
};

class IGraphData {
 public:
  virtual ~IGraphData() = default;
  virtual std::vector<std::shared_ptr<IGraphChannel>> Channels() const = 0;
};

/// What is seen of x or y.
struct Axis {
  DESCRIBED(Axis)
  /// Where its marks stand.
  struct Divide {
    DESCRIBED(Divide)
    enum class Type { Count = 0, Value = 1, Pixel = 2 };
    friend DESCRIBED_ENUM(Type, Count, Value, Pixel);

    Type type = Type::Pixel;
    std::int32_t count = 5;  // between the ends
    double value = 5;        // from one to the next
    float pixels = 50;       // the same on the screen
  };
  /// A value, and where it is seen in a rectangle.
  using Mark = std::pair<double, float>;

  std::string label;
  double min = 0, max = 10;
  Divide divide{};
  std::function<std::string(double)> displayValueNameFunc{};  // none: a short number

  std::vector<Mark> DoDivide(const engine::Rect& rect, bool horizontal) const;
  double PixelOf(double value, const engine::Rect& rect, bool horizontal) const;
  std::string NameOf(double value) const;
};

enum class FontStyle { Normal, Bold, Italic, BoldAndItalic };
DESCRIBED_ENUM(FontStyle, Normal, Bold, Italic, BoldAndItalic)

struct GraphTextStyle {
  DESCRIBED(GraphTextStyle)
  std::int32_t size = 12;
  FontStyle style = FontStyle::Normal;
  engine::Color color{0, 0, 0, 1};

  engine::TextStyle TextStyle() const;
};

struct GraphAxisStyle {
  DESCRIBED(GraphAxisStyle)
  float size = 35;  // of the band beside the plot
  engine::Color lineColor{0.85f, 0.85f, 0.85f, 0.85f};
  GraphTextStyle label{13, FontStyle::Bold};
  GraphTextStyle limit{11, FontStyle::Bold};  // where both axes begin
  GraphTextStyle divide{9, FontStyle::Italic};
};

struct GraphGridStyle {
  DESCRIBED(GraphGridStyle)
  engine::Color backColor{0, 0, 0, 1}, lineColor{0.25f, 0.25f, 0.25f, 0.5f};
};

/// Of the plotted lines, which have no choices.
struct GraphLineStyle {
  DESCRIBED(GraphLineStyle)
};

struct GraphStyle {
  DESCRIBED(GraphStyle)
  engine::Color bgColor{0.5f, 0.5f, 0.5f, 1};
  bool sharedAxes = true;  // both look like `axes`
  GraphTextStyle label{15, FontStyle::Bold, {1, 1, 1, 1}};
  GraphAxisStyle axes, xAxis, yAxis;
  GraphGridStyle grid;
  GraphLineStyle line;

  const GraphAxisStyle& X() const { return sharedAxes ? axes : xAxis; }
  const GraphAxisStyle& Y() const { return sharedAxes ? axes : yAxis; }
};

struct Graph {
  DESCRIBED(Graph)
  std::string label = "Graph";
  bool useNaturalStep = false;  // only every so many whole x are looked at
  std::int32_t naturalStep = 1;
  Axis xAxis{.label = "X"}, yAxis{.label = "Y"};
  GraphStyle style;
  std::shared_ptr<IGraphData> Data;
};

}  // namespace ElbrinExtra::Graphing
