#include "screens/store/ShopColumns.h"

#include <algorithm>

#include "engine/canvas/ScrollRect.h"
#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"

using engine::Layout;
using engine::LayoutSize;
using engine::RectTransform;

DESCRIBE(ShopColumns) {
  type.Field<&ShopColumns::side>("side");
  type.Field<&ShopColumns::spacing>("spacing");
}

std::vector<ShopColumns::Column> ShopColumns::Columns() const {
  const engine::Screen& screen = engine::Screen::Current();
  Column lasting{{}, Padding().x, side}, goods{{}, Padding().x, Room(0)};
  for (RectTransform* shelf : Layout::ChildrenOf(Rectangle())) {
    if (Layout::WantedSize(*shelf, 1).preferred <= 0) continue;
    const bool isAside = screen.width > screen.height && Layout::WantedSize(*shelf, 0).flexible <= 0;
    (isAside ? lasting : goods).shelves.push_back(shelf);
  }
  if (lasting.shelves.empty()) return {goods};
  goods.from += side + spacing;
  goods.width -= side + spacing;
  return {lasting, goods};
}

float ShopColumns::Column::Height(float spacing) const {
  float height = 0;
  for (RectTransform* shelf : shelves) height += Layout::WantedSize(*shelf, 1).preferred + spacing;
  return shelves.empty() ? 0 : height - spacing;
}

LayoutSize ShopColumns::WantedSize(int axis) {
  float size = 0;
  if (axis == 1) {
    for (const Column& column : Columns()) size = std::max(size, column.Height(spacing));
  }
  size += PaddingOf(axis);
  return {size, size, axis == 0 ? 1.0f : 0.0f};
}

void ShopColumns::LayOut(int axis) {
  const std::vector<Column> columns = Columns();
  for (const Column& column : columns) {
    float top = Padding().y;
    for (RectTransform* shelf : column.shelves) {
      if (axis == 0) {
        shelf->PutAt(0, column.from, column.width);
        continue;
      }
      const float height = Layout::WantedSize(*shelf, 1).preferred;
      shelf->PutAt(1, top, height);
      top += height + spacing;
    }
  }
  if (axis == 0) return;
  aside_.clear();
  if (columns.size() < 2) return;
  aside_.assign(columns[0].shelves.begin(), columns[0].shelves.end());
  asideHeight_ = columns[0].Height(spacing);
  way_ = std::max(columns[1].Height(spacing) - asideHeight_, 0.0f);
  PlaceAside();
}

/// Its end stays where the list ends, or its top where the list begins if all of it can be seen.
void ShopColumns::PlaceAside() {
  const auto* list = aside_.empty() ? nullptr : Owner().GetInParents<engine::ScrollRect>();
  if (!list) return;
  const engine::Rect view = list->Viewport().OwnRect();
  const glm::vec3 corner = Owner().ToWorld({0, Rectangle().OwnRect().yMax() - Padding().y, 0});
  const float top = list->Viewport().Owner().ToLocal(corner).y;
  const float end = std::max(view.y + asideHeight_ + spacing, view.yMax() - spacing);
  float at = Padding().y + std::clamp(top - end, 0.0f, way_);
  for (const engine::Ref<RectTransform>& shelf : aside_) {
    if (!shelf) continue;
    const float height = shelf->Size().y;
    shelf->PutAt(1, at, height);
    at += height + spacing;
  }
}
