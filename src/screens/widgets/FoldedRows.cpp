#include "screens/widgets/FoldedRows.h"

#include <algorithm>

#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"

using engine::Layout;
using engine::LayoutSize;
using engine::RectTransform;

DESCRIBE(FoldedRows) {
  type.Field<&FoldedRows::spacing>("spacing");
  type.Field<&FoldedRows::wideSpacing>("wideSpacing");
  type.Field<&FoldedRows::gap>("gap");
}

namespace {

bool IsWide() { return engine::Screen::Current().Aspect() > 1; }

/// How many rows stand in the first column.
std::size_t Fold(std::size_t count) { return IsWide() ? (count + 1) / 2 : count; }

}  // namespace

LayoutSize FoldedRows::WantedSize(int axis) {
  if (axis == 0) return {PaddingOf(0), PaddingOf(0), 1};
  const auto rows = Layout::ChildrenOf(Rectangle());
  const float between = IsWide() ? wideSpacing : spacing;
  float height = 0;
  for (std::size_t i = 0; i < Fold(rows.size()); ++i) {
    height += Layout::WantedSize(*rows[i], 1).preferred + (i > 0 ? between : 0);
  }
  height += PaddingOf(1);
  return {height, height, 0};
}

void FoldedRows::LayOut(int axis) {
  const auto rows = Layout::ChildrenOf(Rectangle());
  const std::size_t fold = Fold(rows.size());
  const float width = IsWide() ? (Room(0) - gap) / 2 : Room(0);
  float top = Padding().y;
  for (std::size_t i = 0; i < rows.size(); ++i) {
    if (axis == 0) {
      rows[i]->PutAt(0, Padding().x + (i < fold ? 0 : width + gap), width);
      continue;
    }
    if (i == fold) top = Padding().y;
    const float height = Layout::WantedSize(*rows[i], 1).preferred;
    rows[i]->PutAt(1, top, height);
    top += height + (IsWide() ? wideSpacing : spacing);
  }
}
