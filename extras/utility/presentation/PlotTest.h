#pragma once
#include "engine/canvas/Graphic.h"
#include "utility/core/QuadraticEquation.h"
#include "utility/presentation/Graph.h"

namespace ElbrinExtra::Graphing {

/// Shows a graph of some parabolas, to try out how graphs look.
class PlotTest : public engine::Graphic {
  DESCRIBED(PlotTest, engine::Graphic)
 public:
  /// Each one has a colour of its own.
  struct GraphData : engine::Object, IGraphData {
    DESCRIBED(GraphData, engine::Object)
    std::vector<QuadraticEquation> equations;
    std::vector<std::shared_ptr<IGraphChannel>> Channels() const override;
  };

  Graph graph;
  std::shared_ptr<GraphData> data = engine::Make<GraphData>();

  void SetData();

  void Draw(engine::Pen& pen) override;
};

}  // namespace ElbrinExtra::Graphing
