#include <gtest/gtest.h>

#include "engine/canvas/RichText.h"
#include "engine/render/Material.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/GradientImage.h"
#include "utility/presentation/GraphicModifier.h"
#include "utility/presentation/ShadowDistanceChanger.h"

using namespace engine;
using namespace ElbrinExtra;

TEST(GradientImage, GivesEachCornerItsColour) {
  GradientImage::ConfigBase config;
  config.color1 = {1, 0, 0};
  config.color2 = {0, 0, 1};
  const struct {
    float angle;
    std::array<float, 4> reds;  // lower left, upper left, upper right, lower right
  } cases[] = {{0, {0, 1, 1, 0}}, {90, {1, 1, 0, 0}}, {45, {0.5f, 1, 0.5f, 0}}, {-315, {0.5f, 1, 0.5f, 0}}};
  for (const auto& [angle, reds] : cases) {
    config.angle = angle;
    const auto colors = config.CornerColors();
    for (std::size_t i = 0; i < 4; ++i) EXPECT_NEAR(colors[i].r, reds[i], 1e-5f) << angle << " " << i;
  }
  config.type = GradientImage::ConfigBase::Type::Corners;
  config.colorTopRight = {0, 1, 0};
  EXPECT_EQ(config.CornerColors()[2], Color(0, 1, 0));
}

TEST(GraphicModifier, ChangesAllThatItFoundOrWasGiven) {
  TestRuntime game;
  auto* modifier = game.Spawn<GraphicModifier>();
  const auto add = [modifier]<class T>(T*) { return Spawn("graphic", &modifier->Owner())->Add<T>(); };
  auto* image = add(static_cast<GradientImage*>(nullptr));
  auto* text = add(static_cast<RichText*>(nullptr));
  modifier->SetColor({1, 0, 0, 0.5f});
  modifier->SetAlpha(0.25f);
  EXPECT_EQ(image->GetColor(), Color(1, 0, 0, 0.25f));
  auto* late = add(static_cast<GradientImage*>(nullptr));
  modifier->SetAlpha(0.75f);
  EXPECT_EQ(late->GetColor().a, 1);
  modifier->RefreshAutoGraphics();
  modifier->SetAlpha(0.75f);
  EXPECT_EQ(late->GetColor().a, 0.75f);

  Material grey, letters;
  modifier->overrideMaterial = &grey;
  modifier->SetUseOverrideMaterial(true);
  EXPECT_EQ(text->GetMaterial(), &grey);
  modifier->overrideMaterial_TMPText = &letters;
  modifier->SetUseOverrideMaterial(true);
  EXPECT_EQ(text->GetMaterial(), &letters);
  EXPECT_EQ(image->GetMaterial(), &grey);
  modifier->SetUseNormalMaterial(true);
  EXPECT_EQ(text->GetMaterial(), nullptr);

  modifier->manualGraphics = {late};
  modifier->SetAlpha(0);
  EXPECT_EQ(image->GetColor().a, 0.75f);
  EXPECT_EQ(late->GetColor().a, 0);
}

TEST(ShadowDistanceChanger, LeavesAloneWhatOthersHaveChanged) {
  TestRuntime game;
  float& distance = RenderWorld::Current().shadowDistance;
  distance = 300;
  const auto add = [&game](float far) {
    return game.Spawn<ShadowDistanceChanger>([far](ShadowDistanceChanger& c) { c.distance = far; });
  };
  auto* a = add(50);
  EXPECT_EQ(distance, 50);
  auto* b = add(80);
  a->SetEnabled(false);
  EXPECT_EQ(distance, 80);
  b->SetEnabled(false);
  EXPECT_EQ(distance, 50);
}
