#include "utility/presentation/RectExtensions.h"

#include <gtest/gtest.h>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/RectTransform.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra;

TEST(RectExtensions, FindTheRectangleOnTheScreen) {
  TestRuntime game;
  Screen::Current().width = 1080;
  Screen::Current().height = 1920;
  game.Spawn<Camera>();
  auto* canvas = game.Spawn<Canvas>();
  RectTransform& rect = RectTransform::Need(*Spawn("rect", &canvas->Owner()));
  rect.SetAnchorMin({0, 0});
  rect.SetAnchorMax({0.5f, 0.25f});
  rect.SetSizeDelta({0, 0});
  rect.SetAnchoredPosition({0, 0});
  for (const CanvasMode mode : {CanvasMode::Screen, CanvasMode::Camera}) {
    canvas->SetMode(mode);
    Canvas::UpdateAll();
    const Rect found = ObjectExtensions::GetScreenRect(rect);
    EXPECT_TRUE(Near(found.Position(), {0, 0}, 0.5f));
    EXPECT_TRUE(Near(found.Size(), {540, 480}, 0.5f));
  }
  canvas->SetMode(CanvasMode::World);
  EXPECT_EQ(ObjectExtensions::GetScreenRect(rect), Rect());
  EXPECT_EQ(ObjectExtensions::GetScreenRect(RectTransform::Need(*Spawn("alone"))), Rect());
}

TEST(RectExtensions, CoverTheParent) {
  TestRuntime game;
  RectTransform& parent = RectTransform::Need(*Spawn("parent"));
  parent.SetSizeDelta({200, 100});
  RectTransform& rect = RectTransform::Need(*Spawn("child", &parent.Owner()));
  ObjectExtensions::SetFullParent(ObjectExtensions::SetPivot(rect, 0, 0));
  EXPECT_EQ(ObjectExtensions::GetWorldBounds(rect), ObjectExtensions::GetWorldBounds(parent));
  EXPECT_EQ(ObjectExtensions::GetWorldBounds(rect).size, glm::vec3(200, 100, 0));
  EXPECT_EQ(ObjectExtensions::GetWorldCenter(rect), ObjectExtensions::GetWorldCenter(parent));
}
