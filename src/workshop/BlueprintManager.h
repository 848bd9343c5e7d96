#pragma once
#include <optional>

#include "app/life/AWorldManager.h"

class Blueprint;

/// The blueprints of a workshop. Nobody has drawn any yet.
class BlueprintManager : public AWorldManager {
 public:
  struct Piece {
    Blueprint* blueprint;
    std::int32_t index;
  };

  std::string Key() const override { return "BlueprintManager"; }
  /// Any that is still missing.
  virtual std::optional<Piece> GetRandomCollectablePiece() const { return {}; }
};
