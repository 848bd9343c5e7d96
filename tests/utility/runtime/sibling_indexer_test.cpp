#include "utility/runtime/SiblingIndexer.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "utility/runtime/Bool3.h"

using ElbrinExtra::SiblingIndexer;

TEST(SiblingIndexer, CountsSiblingsByValueThenByPlace) {
  TestRuntime game;
  for (auto* parent : {engine::Spawn("parent"), static_cast<engine::SceneObject*>(nullptr)}) {
    std::vector<std::int32_t> indexes;
    std::vector<engine::SceneObject*> objects;
    for (const std::int32_t value : {5, 1, 5}) {
      objects.push_back(engine::Spawn("child", parent));
      objects.back()->Add<SiblingIndexer>([value](SiblingIndexer& indexer) { indexer.value = value; });
    }
    for (const auto* object : objects) indexes.push_back(SiblingIndexer::GetIndex(*object));
    EXPECT_EQ(indexes, (std::vector<std::int32_t>{1, 0, 2}));
  }
  EXPECT_EQ(SiblingIndexer::GetIndex(*engine::Spawn("without")), 0);
}

TEST(Bool3, IsNeitherTrueNorFalseUntilItIsSaid) {
  const Bool3 none, yes = true, no = std::optional(false);
  EXPECT_TRUE(none.IsNone() && !none.Equals(true) && !none.Equals(false));
  EXPECT_TRUE(yes.IsTrue() && no.IsFalse());
  EXPECT_EQ(Bool3(-7).ToString() + Bool3(3).ToString() + Bool3(0).ToString(), "FalseTrueNone");
}
