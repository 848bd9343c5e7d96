#include "utility/presentation/PlotTest.h"

#include "engine/reflect/Describe.h"
#include "utility/core/ColorUtils.h"
#include "utility/presentation/GraphDrawer.h"

namespace ElbrinExtra::Graphing {

DESCRIBE(PlotTest::GraphData) { type.Field<&GraphData::equations>("equations"); }
DESCRIBE(PlotTest) {
  type.Field<&PlotTest::graph>("graph");
  type.Field<&PlotTest::data>("data");
  type.Method<&PlotTest::SetData>("SetData");
}

namespace {

struct GraphChannel : IGraphChannel {
  GraphChannel(const QuadraticEquation& equation, const engine::Color& color)
      : equation(equation), color(color) {}
  std::string Label() const override { return {}; }
  engine::Color Color() const override { return color; }
  std::optional<double> MinX() const override { return {}; }
  std::optional<double> MaxX() const override { return {}; }
  double GetValue(double x) const override { return equation.Evaluate(static_cast<float>(x)); }

  QuadraticEquation equation;
  engine::Color color;
};

}  // namespace

std::vector<std::shared_ptr<IGraphChannel>> PlotTest::GraphData::Channels() const {
  std::vector<std::shared_ptr<IGraphChannel>> channels;
  for (std::size_t i = 0; i < equations.size(); ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(equations.size());
    channels.push_back(
        std::make_shared<GraphChannel>(equations[i], ColorUtils::ShiftHSV({0, 0, 1, 1}, part)));
  }
  return channels;
}

void PlotTest::SetData() {
  graph.Data = data;
  Changed();
}

void PlotTest::Draw(engine::Pen& pen) { GraphDrawer::Draw(graph, pen, Rectangle().OwnRect()); }

}  // namespace ElbrinExtra::Graphing
