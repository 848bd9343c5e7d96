#pragma once
#include <vector>

#include "screens/workshop/BlueprintView.h"

class BlueprintPieceView;
namespace engine {
class GridLayoutGroup;
}

/// The pieces of a blueprint, put together.
class BlueprintPieceList : public BlueprintView {
  DESCRIBED(BlueprintPieceList, BlueprintView)

 public:
  engine::Ref<BlueprintPieceView> pieceTemplate;
  engine::Ref<engine::SceneObject> piecesRoot;
  engine::Ref<engine::GridLayoutGroup> grid;  // of the root, whose size they share

  const std::vector<engine::Ref<BlueprintPieceView>>& Pieces() const { return pieces_; }

  void Setup(const engine::Value& data) override;
  void TearDown() override;
  void OnFrame() override { ShareRoom(); }

 private:
  void ShareRoom();
  void ClearPieces();

  std::vector<engine::Ref<BlueprintPieceView>> pieces_;
};
