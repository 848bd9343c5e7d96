#include "workshop/ConstructingPieceRemote.h"

#include "engine/reflect/Describe.h"
#include "workshop/ConstructingPiece.h"

DESCRIBE(ConstructingPieceRemote) { type.Field<&ConstructingPieceRemote::partID>("partID"); }

ConstructingPiece* ConstructingPieceRemote::Piece() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, piece_, true);
}
