#include <gtest/gtest.h>

#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/TextBuilder.h"
#include "utility/presentation/TextBuilderOverrider.h"

using engine::Color;

namespace {

const Color kRedText{1, 0, 0, 1}, kBlueText{0, 0, 1, 1};

PieceValueStatic Static(std::int32_t index, const std::string& text, bool useAsFormat = false) {
  PieceValueStatic piece;
  piece.index = index;
  piece.value = text;
  piece.useAsFormat = useAsFormat;
  return piece;
}

struct TextEar : engine::Object {
  void HearText(std::string text) { texts.push_back(text); }
  void HearChange(std::int32_t channels) { changes += channels == -1; }
  std::vector<std::string> texts;
  int changes = 0;
};

}  // namespace

TEST(TextBuilder, JoinsWhatItsPiecesShow) {
  TestRuntime game;
  auto* builder = game.Spawn<TextBuilder_V1>();
  EXPECT_EQ(builder->GetFinalText(), "");
  builder->staticPieces = {Static(0, "Level"), Static(1, "{0}/10", true), Static(3, "!")};
  builder->SetPiece(1, "3");
  EXPECT_EQ(builder->GetFinalText(), "Level 3/10 !") << "piece 2 is empty";
  builder->SetPiece(0, "Stage");
  builder->SetPieceVisibility(3, false);
  EXPECT_EQ(builder->GetFinalText(), "Stage 3/10");
  builder->separator = "\\n";
  EXPECT_EQ(builder->GetFinalText(), "Stage\n3/10");
  builder->SetPiece(0, "");
  builder->SetUseCountLimit(true);
  builder->SetCountLimit(1);
  EXPECT_EQ(builder->GetFinalText(), "Level");
  builder->SetCountLimit(-1);
  builder->ClearDynamics();
  EXPECT_EQ(builder->GetFinalText(), "Level\n{0}/10\n!");
  builder->config.countByDynamicPieces = true;
  EXPECT_EQ(builder->GetFinalText(), "");
}

TEST(TextBuilder, ColoursItsPiecesAndTheWhole) {
  TestRuntime game;
  auto* above = game.Spawn<TextBuilderOverrider>();
  engine::SceneObject& object = *engine::Spawn("text", &above->Owner());
  auto* beside = object.Add<TextBuilderOverrider>();
  auto* builder = object.Add<TextBuilder_V1>();
  engine::Text* text = object.Add<engine::Text>();
  builder->config.autoSetText = builder->config.useOverriders = true;

  builder->SetPieceColor(0, kRedText);
  builder->SetPiece(1, "b");
  EXPECT_EQ(text->GetText(), "<color=#FF0000FF></color> b") << "a coloured piece counts though it is empty";
  builder->SetPiece(0, "a");
  EXPECT_EQ(text->GetText(), "<color=#FF0000FF>a</color> b");
  builder->ClearDynamics();
  builder->SetPiece(0, "a");
  EXPECT_EQ(text->GetText(), "<color=#FF0000FF>a</color>") << "colours stay";
  builder->SetSkipColors(true);
  above->SetOverrideColor(kBlueText);
  above->SetUseOverrideColor(true);
  beside->SetOverrideColor(kRedText);
  beside->SetUseOverrideColor(true);
  EXPECT_EQ(text->GetText(), "<color=#0000FFFF><color=#FF0000FF>a</color></color>");
}

TEST(TextBuilder, OffersItsPiecesToFiles) {
  TestRuntime game;
  auto* builder = game.Spawn<TextBuilder_V1>();
  TextEar ear;
  builder->events.onTextChanged.Add<&TextEar::HearText>(&ear);
  builder->OnDataChanged.Add<&TextEar::HearChange>(&ear);

  const engine::Value object = engine::Ref<engine::Object>(builder);
  const engine::Type& type = engine::TypeOf<TextBuilder_V1>();
  const auto set = [&](const char* name, const engine::Value& value) { type.Find(name).Set(object, value); };
  set("Piece10", std::string("ten"));
  set("Color10", kRedText);
  set("ShowPiece10", false);
  EXPECT_EQ(ear.texts, (std::vector<std::string>{"ten", "<color=#FF0000FF>ten</color>", ""}));
  EXPECT_EQ(ear.changes, 3);
  set("ShowPiece10", true);
  set("Color10", {});
  EXPECT_EQ(type.Find("Piece10").Get(object), engine::Value(std::string("ten")));
}
