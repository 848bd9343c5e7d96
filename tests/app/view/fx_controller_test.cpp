#include <gtest/gtest.h>

#include "app/view/FXController.h"
#include "engine/canvas/Text.h"
#include "engine/render/ParticleSystem.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/BigTextSetter.h"

TEST(FXController, ShowsWhatSomethingWasWorthAndTakesTheEffectBack) {
  TestRuntime game;
  auto* original = engine::Spawn("cash", engine::Spawn("templates", nullptr, false));
  original->Add<engine::ParticleSystem>([](engine::ParticleSystem& particles) {
    particles.loops = false;
    particles.rate = 0;
    particles.bursts.push_back({0, 5});
  });
  auto* text = engine::Spawn("text", original)->Add<engine::Text>();
  text->Owner().Add<BigTextSetter>()->SetFormat("+{0}");
  auto* effects = game.Spawn<FXController>([&](FXController& fx) { fx.cashTemplate = original; });

  engine::SceneObject* shown = effects->SpawnCashFX({1, 2, 3}, 2500, 20);
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->Position(), glm::vec3(1, 2, 3));
  EXPECT_EQ(shown->GetInChildren<engine::Text>(true)->GetText(), "+2.5k");
  EXPECT_EQ(shown->Get<engine::ParticleSystem>()->bursts.front().count, 20);
  game.Run(3);
  EXPECT_FALSE(shown->IsActive()) << "it waits in its pool";
  EXPECT_EQ(effects->SpawnCashFX({}, 0), shown);
  EXPECT_EQ(shown->GetInChildren<engine::Text>(true)->GetText(), "");
  EXPECT_EQ(shown->Get<engine::ParticleSystem>()->bursts.front().count, 5);
  effects->SpawnCashFX({}, 1, 20);
  const engine::Ref<engine::SceneObject> flying = effects->SpawnCashFX({}, 1, 20);
  effects->ClearAll();
  EXPECT_FALSE(flying);
  game.Run(3);
  effects->SetEnabled(false);
  EXPECT_FALSE(effects->SpawnCashFX({}, 1));
}
