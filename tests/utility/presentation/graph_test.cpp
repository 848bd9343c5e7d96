#include <gtest/gtest.h>

#include <cmath>

#include "engine/content/Content.h"
#include "engine/content/Instantiate.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Device.h"
#include "engine/render/RenderWorld.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "utility/presentation/GraphDrawer.h"
#include "utility/presentation/PlotTest.h"
#include "utility/presentation/TextureFiles.h"

using namespace engine;
using namespace ElbrinExtra::Graphing;

namespace {

struct Function : IGraphChannel {
  explicit Function(std::function<double(double)> f) : f(std::move(f)) {}
  std::string Label() const override { return {}; }
  engine::Color Color() const override { return {}; }
  std::optional<double> MinX() const override { return min; }
  std::optional<double> MaxX() const override { return max; }
  double GetValue(double x) const override { return f(x); }
  std::function<double(double)> f;
  std::optional<double> min, max;
};

}  // namespace

TEST(Graph, DividesAxes) {
  using Type = Axis::Divide::Type;
  const struct {
    Axis::Divide divide;
    std::vector<double> values;
  } cases[] = {{{.type = Type::Count, .count = 4}, {0, 2, 4, 6, 8, 10}},
               {{.type = Type::Value, .value = 3}, {0, 3, 6, 9, 10}},
               {{.type = Type::Pixel, .pixels = 50}, {0, 2.5, 5, 7.5, 10}},
               {{.type = Type::Value, .value = 0}, {0, 10}}};
  const Rect rect{10, 100, 200, 200};
  for (const auto& c : cases) {
    Axis axis;
    axis.divide = c.divide;
    std::vector<double> values;
    for (const auto& [value, pixel] : axis.DoDivide(rect, true)) {
      values.push_back(value);
      EXPECT_FLOAT_EQ(pixel, static_cast<float>(10 + value * 20));
    }
    EXPECT_EQ(values, c.values);
    EXPECT_EQ(axis.DoDivide(rect, false).back().second, 300) << "up is where the values grow";
  }
  // Steps that are lost in the value, or far too many.
  Axis axis;
  axis.min = 1e18;
  axis.max = 1e18 + 1e6;
  axis.divide = {.type = Type::Value, .value = 1};
  EXPECT_LE(axis.DoDivide(rect, true).size(), 202u);
}

TEST(Graph, EndsLinesWhereTheyLeaveThePlot) {
  Graph graph;
  const GraphDrawer::Areas areas(graph, {0, 0, 400, 300});
  const auto lines = [&](const Function& function) { return GraphDrawer::LinesOf(graph, function, areas); };
  const auto hill = lines(Function([](double x) { return 14 - (x - 5) * (x - 5) / 2; }));
  ASSERT_EQ(hill.size(), 2u);
  EXPECT_FLOAT_EQ(hill[0].back().y, areas.plot.yMax());
  EXPECT_LT(hill[1].front().y, areas.plot.yMax());
  EXPECT_EQ(lines(Function([](double x) { return x < 5 ? 1 / (x > 3 ? 0.0 : 1.0) : 2; })).size(), 2u);
  EXPECT_EQ(lines(Function([](double x) { return x < 5 ? NAN : 2; })).size(), 1u);

  Function part([](double) { return 5; });
  part.min = 2;
  part.max = 4;
  const auto level = lines(part);
  ASSERT_EQ(level.size(), 1u);
  EXPECT_NEAR(level[0].front().x, areas.values.x + areas.values.width * 0.2f, 4);
  EXPECT_NEAR(level[0].back().x, areas.values.x + areas.values.width * 0.4f, 4);
  graph.useNaturalStep = true;
  EXPECT_EQ(lines(part)[0].size(), 3u);
  graph.xAxis.max = 1e15;
  EXPECT_EQ(lines(Function([](double) { return 5; })).size(), 1u) << "it ends";
}

/// Look at graph.png in the build folder.
TEST(Graph, IsDrawn) {
  const OffscreenContext context;
  TestCanvas game;
  Screen::Current() = {1080, 1920};
  Texture screen(1080, 1920);
  Device device;
  device.screen = &screen;
  auto* plot = game.AddRect({0, 0}, {640, 420}).Owner().Add<PlotTest>();
  plot->data->equations = {{0.1f, 0, 0}, {-0.5f, 5, -1}, {0, 0.5f, 2}, {0.3f, -4, 12}};
  plot->graph.label = "Parabolas";
  plot->SetData();
  game.Step(0.1f);
  device.Draw(RenderWorld::Current().SeeAll());

  Sprite sprite;
  sprite.texture = &screen;
  sprite.rect = {220, 750, 640, 420};
  ASSERT_TRUE(FileUtils::SpriteToFile(sprite, "graph.png"));
  const GraphDrawer::Areas areas(plot->graph, {220, 750, 640, 420});
  const auto at = [&](double x, double y) {
    return screen.At(static_cast<int>(plot->graph.xAxis.PixelOf(x, areas.values, true)),
                     static_cast<int>(plot->graph.yAxis.PixelOf(y, areas.values, false)));
  };
  EXPECT_GT(at(8, 6.4).b, 150) << "the first one is blue";
  EXPECT_LT(at(8, 7.4).b, 60);
}

TEST(Graph, TakesItsFunctionsFromAFile) {
  TestRuntime game;
  Content& content = Content::Current();
  content.Load({{"plot", "plot", R"(!Template
name: Plot
components: [!PlotTest { data: { equations: [{ a: 1, c: 2 }, { b: 1 }] } }])"}});
  ASSERT_EQ(content.Errors(), std::vector<std::string>());
  const auto channels = Instantiate(*content.Get<SceneObject>("plot"))->Get<PlotTest>()->data->Channels();
  ASSERT_EQ(channels.size(), 2u);
  EXPECT_EQ(channels[0]->GetValue(3), 11);
}
