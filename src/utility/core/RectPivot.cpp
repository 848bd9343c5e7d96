/*
 * Derives positions and sides from the pivots' numbers, which run row by row from 1.
 */
#include "utility/core/RectPivot.h"

namespace ElbrinExtra::RectPivotsExt {

Side8 GetSide8(RectPivot pivot) {
  const glm::vec2 position = Position(pivot);
  return position == glm::vec2(0) ? Side8::None : Side8Utils::FromDir(glm::ivec2(position));
}

glm::vec2 Position(RectPivot pivot) {
  // MidRight is 6, so place 5: column 2, row 1, hence (1, 0). Numbers outside 1 to 9 give the
  // centre.
  const int place = static_cast<int>(pivot) - 1;  // row after row, from the top left
  if (place < 0 || place > 8) return {0, 0};
  return {place % 3 - 1, 1 - place / 3};
}

glm::vec2 NormalizedPosition(RectPivot pivot) { return (Position(pivot) + 1.0f) / 2.0f; }

glm::vec2 RectPosition(RectPivot pivot, const engine::Rect& rect) {
  return rect.Position() + rect.Size() * NormalizedPosition(pivot);
}

}  // namespace ElbrinExtra::RectPivotsExt
