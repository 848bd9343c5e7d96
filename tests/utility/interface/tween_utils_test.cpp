#include "utility/interface/TweenUtils.h"

#include <gtest/gtest.h>

#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/interface/ViewBasedPosition.h"

using namespace engine;
using namespace ElbrinExtra;

TEST(TweenUtils, WaitForOneGroupAfterAnother) {
  TestRuntime game;
  SceneObject* object = Spawn("object");
  auto* host = game.Spawn<Camera>();
  std::string heard;
  const auto move = [&](float to) {
    return [=, &heard] {
      heard += 'm';
      return std::vector{MoveLocalTo(*object, {to, 0, 0}, 0.5f), ScaleTo(*object, glm::vec3(to), 0.2f)};
    };
  };
  TweenUtils::SeriesTweensWait(*host, [&heard] { heard += 'c'; }, {move(1), move(2)});
  game.Run(0.4);
  EXPECT_EQ(heard, "m");
  game.Run(0.5);
  EXPECT_EQ(heard, "mm");
  game.Run(0.5);
  EXPECT_EQ(heard, "mmc");
  EXPECT_EQ(object->LocalPosition().x, 2);
}

TEST(ViewBasedPosition, FindsItsWayBack) {
  TestRuntime game;
  auto* camera = game.Spawn<Camera>([](Camera& c) { c.orthographic = true; });
  using Type = ViewBasedPosition::Type;
  for (const Type type : {Type::Normalized, Type::OrthoSized, Type::OrthoWidthSized, Type::WorldSpace}) {
    ViewBasedPosition position;
    position.type = type;
    position.InverseTransformAnchor(*camera, 5, {1, 2, 20});
    EXPECT_TRUE(Near(position.TransformAnchor(*camera, 5), {1, 2, 20}, 1e-3f));
    position.InverseTransformPosition(*camera, 5, {-2, 3, 25});
    EXPECT_TRUE(Near(position.TransformPosition(*camera, 5), {-2, 3, 25}, 1e-3f));
  }
}
