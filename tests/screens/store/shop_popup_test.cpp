#include "screens/store/ShopPopup.h"

#include <gtest/gtest.h>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/presentation/MonoPunch.h"
#include "utility/runtime/Locator.h"

using namespace engine;

namespace {

RectTransform& AddRect(const char* name, SceneObject* parent, glm::vec2 size) {
  auto* rect = engine::Spawn(name, parent)->Add<RectTransform>();
  rect->SetSizeDelta(size);
  return *rect;
}

}  // namespace

TEST(ShopPopup, ShowsItsChestsToWhoeverNeedsThem) {
  TestRuntime game;
  SceneObject* layer = engine::Spawn("layer", nullptr, false);
  layer->Add<Corvane::PopupContainer>();
  SceneObject* shop = engine::Spawn("shop", layer, false);
  shop->Add<RectTransform>();
  auto* popup = shop->Add<ShopPopup>();
  popup->startScale = 0.9f;
  SceneObject& list = AddRect("list", shop, {100, 100}).Owner();
  RectTransform& content = AddRect("content", &list, {100, 500});
  auto* scroll = list.Add<ScrollRect>();
  scroll->content = &content;
  SceneObject& chests = AddRect("chests", &content.Owner(), {100, 50}).Owner();
  chests.Add<ElbrinExtra::Locator>([](auto& one) { one.label = "ShopChests"; });
  struct Ear : Object {
    int moved = 0;
    void Hear() { ++moved; }
  } biz, golden;
  for (const auto& [tag, ear] : {std::pair(ShopPopup::kBiz, &biz), {ShopPopup::kGoldenAndFree, &golden}}) {
    auto* punch = engine::Spawn("chest", &chests)->Add<ElbrinExtra::MonoAnim::MonoPunch>();
    punch->BaseConfig().tags = std::string(tag);
    punch->EventConfig().onStart.Add<&Ear::Hear>(ear);
  }
  layer->Add<Corvane::PopupController>()->popups = {popup};
  layer->SetActive(true);
  ShopPopup::ShowChests(ShopPopup::kBiz);
  game.Run(1, 0.05);
  EXPECT_NEAR(scroll->VerticalNormalizedPosition(), 0.4375f, 0.001f) << "their top at that of the list";
  EXPECT_EQ(biz.moved, 1);
  EXPECT_EQ(golden.moved, 0);
}
