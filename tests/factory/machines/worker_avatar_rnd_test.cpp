/*
 * Puts a WorkerAvatar below a holder, lets WorkerAvatarRnd draw a name from its list, and checks
 * which figure is left. The assets are offered to AssetManager first, because the drawn name is
 * looked up among them; "nobody" is not there, so the man stays.
 */
#include "factory/machines/WorkerAvatarRnd.h"

#include <gtest/gtest.h>

#include "app/assets/AssetGroup.h"
#include "app/assets/AssetManager.h"
#include "engine/content/Content.h"
#include "motion/components/WorkerAvatar.h"
#include "tests/TestRuntime.h"

TEST(WorkerAvatarRnd, ExchangesTheFigureUnlessThereIsNone) {
  TestRuntime game;
  engine::SceneObject* woman = engine::Spawn("woman", engine::Spawn("templates", nullptr, false));
  woman->Add<WorkerAvatar>();
  auto* assets = engine::Content::Current().Make<AssetManager>();
  assets->groups = {engine::Content::Current().Make<AssetGroup>()};
  assets->groups[0]->entries = {engine::Make<AssetEntry>(std::string("woman"), woman, false)};
  AssetManager::Offer(assets);

  engine::SceneObject* holder = engine::Spawn("holder");
  engine::Spawn("man", engine::Spawn("inner", holder))->Add<WorkerAvatar>();
  auto* chance = holder->Add<WorkerAvatarRnd>([](WorkerAvatarRnd& one) {
    one.list = {{{}, std::string("nobody"), 1}};
  });
  EXPECT_EQ(holder->GetInChildren<WorkerAvatar>()->Name(), "man");
  // With 0 against 2 the draw has to fall on "woman", so no fixed seed is needed.
  chance->list = {{{}, std::string("nobody"), 0}, {{}, std::string("woman"), 2}};
  chance->Randomize();
  // A swap that left the old figure beside the new one would give 2 here.
  ASSERT_EQ(holder->GetAllInChildren<WorkerAvatar>().size(), 1u);
  EXPECT_EQ(holder->GetInChildren<WorkerAvatar>()->Name(), "woman");
}
