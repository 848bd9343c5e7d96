#pragma once
#include <glm/vec2.hpp>

#include "screens/workshop/BlueprintView.h"

/// A piece of a blueprint: the part of the whole picture that it covers, and how many of it there are.
class BlueprintPieceView : public BlueprintView {
  DESCRIBED(BlueprintPieceView, BlueprintView)

 public:
  std::int32_t pieceIndex = 0;                     // row by row, from the upper left
  std::optional<std::int32_t> overridePieceCount;  // in place of what there is
  glm::vec2 ImageAnchorMin{0}, ImageAnchorMax{1};  // of the whole picture, in this piece

  std::int32_t PieceIndex() const { return pieceIndex; }
  void SetPieceIndex(std::int32_t index);
  std::optional<std::int32_t> OverridePieceCount() const { return overridePieceCount; }
  void SetOverridePieceCount(std::optional<std::int32_t> count);
  std::int32_t PieceCount() const;
  bool HasPiece() const { return PieceCount() > 0; }
  bool HasSeveral() const { return PieceCount() > 1; }
  bool PieceUnlocked() const { return Data() && Data()->GetPieceUnlocked(pieceIndex); }

  void Setup(const engine::Value& data) override;

 private:
  void PlaceImage();
};
