#include "utility/placing/RectTransformFollower.h"

#include <gtest/gtest.h>

#include "engine/canvas/Canvas.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using ElbrinExtra::RectTransformFollower;

TEST(RectTransformFollower, CoversItsTargetWhereverThatStands) {
  TestRuntime game;
  SceneObject* root = Spawn("canvas");
  root->Add<Canvas>();
  SceneObject* panel = Spawn("panel", root);
  RectTransform::Need(*panel).SetAnchoredPosition({70, -30});
  SceneObject* button = Spawn("button", panel);
  RectTransform& target = RectTransform::Need(*button);
  target.SetPivot({0, 1});
  target.SetSizeDelta({240, 90});
  SceneObject* frame = Spawn("frame", root);
  RectTransform& own = RectTransform::Need(*frame);
  own.SetPivot({0.2f, 0.7f});
  frame->SetLocalPosition({0, 0, 4});
  frame->Add<RectTransformFollower>([&](RectTransformFollower& f) { f.target = &target; });

  for (const glm::vec2 place : {glm::vec2(0, 0), glm::vec2(-300, 55)}) {
    target.SetAnchoredPosition(place);
    frame->SetLocalScale(glm::vec3(0));  // as in a popup that begins to grow
    game.Step(0.1f);
    frame->SetLocalScale(glm::vec3(1));
    game.Step(0.1f);
    for (int corner = 0; corner < 4; ++corner) {
      const glm::vec3 off = own.WorldCorners()[corner] - target.WorldCorners()[corner];
      EXPECT_LT(glm::length(glm::vec2(off)), 0.01f);
    }
    EXPECT_EQ(frame->LocalPosition().z, 4);
  }
}
