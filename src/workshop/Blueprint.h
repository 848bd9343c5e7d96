#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/object/Object.h"

/// How something is built.
class Blueprint : public engine::Object {
 public:
  virtual bool IsUnlocked() const { return false; }
  virtual std::string DisplayName() const { return {}; }
  /// `placement` tells where the piece comes from.
  virtual void CollectPieceSet(std::string_view /*placement*/) {}
  virtual void CollectPiece(std::string_view /*placement*/, std::int32_t /*index*/, std::int32_t /*count*/) {}
};
