#include "screens/workshop/BlueprintPieceList.h"

#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "screens/workshop/BlueprintPieceView.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(BlueprintPieceList) {
  type.Field<&BlueprintPieceList::pieceTemplate>("template");
  type.Field<&BlueprintPieceList::piecesRoot>("piecesRoot");
  type.Field<&BlueprintPieceList::grid>("grid");
}

/// A window that is turned has another size.
void BlueprintPieceList::ShareRoom() {
  if (!grid) return;
  const glm::ivec2 division = Data() ? Data()->info.pieceDivision : glm::ivec2(2);
  const glm::vec2 room = engine::RectTransform::Need(*piecesRoot).Size();
  const glm::vec2 gaps = grid->Spacing() * glm::vec2(division - 1);
  grid->SetColumns(division.x);
  grid->SetCellSize((room - gaps) / glm::vec2(division));
}

void BlueprintPieceList::Setup(const engine::Value& data) {
  BlueprintView::Setup(data);
  ClearPieces();
  ShareRoom();
  for (std::int32_t i = 0; Data() && i < PiecesCount(); ++i) {
    BlueprintPieceView& piece = *engine::Instantiate(*pieceTemplate, piecesRoot.Get());
    piece.Setup(data);
    piece.SetPieceIndex(i);
    pieces_.emplace_back(&piece);
  }
}
void BlueprintPieceList::TearDown() {
  BlueprintView::TearDown();
  ClearPieces();
}

void BlueprintPieceList::ClearPieces() {
  for (const auto& piece : std::exchange(pieces_, {})) {
    if (piece) piece->TearDown();
  }
  if (piecesRoot) ElbrinExtra::ObjectExtensions::ClearChildrenOfType<BlueprintPieceView>(*piecesRoot, true);
}
