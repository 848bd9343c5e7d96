#include "ui/framework/BlockUI.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

TEST(BlockUI, BlocksUntilTheLastAnswerHasCome) {
  TestRuntime game;
  struct Binder : engine::Object {
    int refreshes = 0;
    void Refresh(Corvane::IDataProvider&, std::int32_t, const engine::Value&) { ++refreshes; }
  } binder;
  auto* ui = game.Spawn<BlockUI>();
  ui->DataChanged.Add<&Binder::Refresh>(&binder);
  ui->RegisterBlocker("list");
  ui->RegisterBlocker("list");
  ui->RegisterBlocker("login");
  ui->UnregisterBlocker("list");
  EXPECT_TRUE(ui->IsBlocking());
  ui->UnregisterBlocker("login");
  EXPECT_FALSE(ui->IsBlocking());
  EXPECT_EQ(binder.refreshes, 5);
}
