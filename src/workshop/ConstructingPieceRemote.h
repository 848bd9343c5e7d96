#pragma once
#include <string>

#include "workshop/AConstructingSub.h"

class ConstructingPiece;

/// Lets a piece stand elsewhere than below its part.
class ConstructingPieceRemote : public AConstructingSub {
  DESCRIBED(ConstructingPieceRemote, AConstructingSub)

 public:
  std::string partID;

  ConstructingPiece* Piece() const;
  void OnConstructionSet() override {}

 private:
  mutable engine::Ref<ConstructingPiece> piece_;
};
