#include "utility/runtime/BridgeMethod.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "utility/runtime/SiblingIndexer.h"
#include "utility/runtime/TextTransformer.h"

using ElbrinExtra::BridgeMethod;
using ElbrinExtra::SiblingIndexer;

TEST(BridgeMethod, HandsValuesOnToAMember) {
  TestRuntime game;
  auto* indexer = game.Spawn<SiblingIndexer>();
  auto* bridge = game.Spawn<BridgeMethod>();
  bridge->BridgeInt(3);  // leads nowhere yet
  EXPECT_TRUE(game.log.empty());
  bridge->target.target = indexer;
  bridge->target.path = {"value"};
  bridge->BridgeInt(3);
  EXPECT_EQ(indexer->value, 3);
  EXPECT_THROW(bridge->BridgeString("three"), std::invalid_argument);
  bridge->safeTryCatch = true;
  bridge->BridgeString("three");
  EXPECT_TRUE(game.HasLogged("SiblingIndexer.value does not take text"));
}

TEST(TextTransformer, TellsDataBindingOfEachChange) {
  TestRuntime game;
  auto* transformer = game.Spawn<TextTransformer>();
  EXPECT_EQ(transformer->Result(), "<color=red>ABC</color>");
  struct Listener : engine::Object {
    void Note(std::int32_t mask) { masks.push_back(mask); }
    std::vector<std::int32_t> masks;
  } listener;
  transformer->OnDataChanged.Add<&Listener::Note>(&listener);
  transformer->SetContent("x");
  transformer->SetFormat("{0}{0}");
  EXPECT_EQ(transformer->Result(), "xx");
  EXPECT_EQ(listener.masks, (std::vector<std::int32_t>{-1, -1}));
}
