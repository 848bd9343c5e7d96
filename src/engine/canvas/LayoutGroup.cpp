/*
 * Places the children of a rectangle in a line or a grid, and fits a rectangle to its content.
 * WantedSize tells the layout above how much the children need, and LayOut shares out the room
 * that there really is; both start from the same list of children, so they agree on who takes
 * part. Widths are done before heights, and the grid depends on that: its number of rows follows
 * from the columns that fit into the width.
 */
#include "engine/canvas/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(LayoutGroup) {
  type.Property<&LayoutGroup::Padding, &LayoutGroup::SetPadding>("padding").Stored();
  type.Property<&LayoutGroup::Alignment, &LayoutGroup::SetAlignment>("alignment").Stored();
}

DESCRIBE(LineLayoutGroup) {
  using Group = LineLayoutGroup;
  type.Property<&Group::Spacing, &Group::SetSpacing>("spacing").Stored();
  type.Property<&Group::ControlsWidth, &Group::SetControlsWidth>("controlsWidth").Stored();
  type.Property<&Group::ControlsHeight, &Group::SetControlsHeight>("controlsHeight").Stored();
  type.Property<&Group::FillsWidth, &Group::SetFillsWidth>("fillsWidth").Stored();
  type.Property<&Group::FillsHeight, &Group::SetFillsHeight>("fillsHeight").Stored();
}
DESCRIBE(HorizontalLayoutGroup) {}
DESCRIBE(VerticalLayoutGroup) {}

DESCRIBE(GridLayoutGroup) {
  type.Property<&GridLayoutGroup::CellSize, &GridLayoutGroup::SetCellSize>("cellSize").Stored();
  type.Property<&GridLayoutGroup::WideCellSize, &GridLayoutGroup::SetWideCellSize>("wideCellSize").Stored();
  type.Property<&GridLayoutGroup::Spacing, &GridLayoutGroup::SetSpacing>("spacing").Stored();
  type.Property<&GridLayoutGroup::Columns, &GridLayoutGroup::SetColumns>("columns").Stored();
}

DESCRIBE(ContentSizeFitter) {
  type.Property<&ContentSizeFitter::FitsWidth, &ContentSizeFitter::SetFitsWidth>("fitsWidth").Stored();
  type.Property<&ContentSizeFitter::FitsHeight, &ContentSizeFitter::SetFitsHeight>("fitsHeight").Stored();
}

RectTransform& LayoutGroup::Rectangle() const { return RectTransform::Need(Owner()); }

// ---- in a line

LayoutSize LineLayoutGroup::WantedBy(RectTransform& child, int axis) const {
  LayoutSize wanted;
  if (controls_[axis]) {
    wanted = Layout::WantedSize(child, axis);
  } else {
    // A child whose size the group leaves alone asks for exactly what it has, so its slot is not
    // squeezed below that.
    wanted.min = wanted.preferred = Layout::OwnSize(child, axis);
    wanted.flexible = 0;
  }
  // Filling also works without control of the size: the slot grows, and the child is aligned
  // within it.
  if (fills_[axis]) wanted.flexible = std::max(wanted.flexible, 1.0f);
  return wanted;
}

LayoutSize LineLayoutGroup::WantedSize(int axis) {
  const std::vector<RectTransform*> children = Layout::ChildrenOf(Rectangle());
  LayoutSize all{0, 0, 0};
  for (RectTransform* child : children) {
    const LayoutSize one = WantedBy(*child, axis);
    // Needs add up along the line, while across it the largest counts. Three children of 50 with
    // spacing 10 and 5 of padding on both sides want 180 along the line and 60 across.
    if (axis == line_) {
      all.min += one.min;
      all.preferred += one.preferred;
      all.flexible += one.flexible;
    } else {
      all.min = std::max(all.min, one.min);
      all.preferred = std::max(all.preferred, one.preferred);
      all.flexible = std::max(all.flexible, one.flexible);
    }
  }
  // The count is unsigned, so without the test for an empty list 0 - 1 would wrap to a huge
  // number.
  const float gaps =
      axis == line_ && !children.empty() ? spacing_ * static_cast<float>(children.size() - 1) : 0;
  all.min += gaps + PaddingOf(axis);
  all.preferred += gaps + PaddingOf(axis);
  return all;
}

void LineLayoutGroup::LayOut(int axis) {
  const std::vector<RectTransform*> children = Layout::ChildrenOf(Rectangle());
  if (children.empty()) return;
  axis == line_ ? LayOutAlong(children) : LayOutAcross(children);
}

void LineLayoutGroup::LayOutAlong(const std::vector<RectTransform*>& children) {
  const int axis = line_;
  const float room = Room(axis) - spacing_ * static_cast<float>(children.size() - 1);
  std::vector<LayoutSize> wanted;
  LayoutSize all{0, 0, 0};
  for (RectTransform* child : children) {
    const LayoutSize& one = wanted.emplace_back(WantedBy(*child, axis));
    all.min += one.min;
    all.preferred += one.preferred;
    all.flexible += one.flexible;
  }
  const float over = std::max(room - all.preferred, 0.0f);
  float from = padding_[axis];
  // Spare room goes either to the flexible children or, if there are none, to the alignment: with
  // 60 over and a part of 0.5 the line starts 30 further in.
  if (all.flexible <= 0) from += over * PartOf(alignment_)[axis];
  for (std::size_t i = 0; i < children.size(); ++i) {
    // From the least that they need towards what they want, then the rest among those who take more.
    const LayoutSize& one = wanted[i];
    // With least sizes of 20 and 20, preferred ones of 60 and 100 and a room of 100, the room lies
    // halfway between 40 and 160, so the shares are 40 and 60.
    float share = one.min + (one.preferred - one.min) * InverseLerp(all.min, all.preferred, room);
    if (all.preferred <= room) share = one.preferred;
    // With 60 over, flexible sizes of 1 and 2 get 20 and 40 more.
    if (all.flexible > 0) share += over * one.flexible / all.flexible;
    const float size = controls_[axis] ? share : children[i]->Size()[axis];
    // A child that keeps its own size is aligned within its share. The next one starts after the
    // share, not after the size.
    children[i]->PutAt(axis, from + (share - size) * PartOf(alignment_)[axis], size);
    from += share + spacing_;
  }
}

void LineLayoutGroup::LayOutAcross(const std::vector<RectTransform*>& children) {
  const int axis = 1 - line_;
  const float room = Room(axis);
  for (RectTransform* child : children) {
    const LayoutSize wanted = WantedBy(*child, axis);
    float size = wanted.preferred;
    if (controls_[axis]) {
      // A flexible child takes the whole room, another one its preferred size as far as it fits.
      // The upper bound is raised to the least size, since clamp needs its bounds in order: room
      // 50, least 60 and preferred 80 give 60, which sticks out.
      size = wanted.flexible > 0 ? std::max(room, wanted.min)
                                 : std::clamp(size, wanted.min, std::max(room, wanted.min));
    }
    child->PutAt(axis, padding_[axis] + (room - size) * PartOf(alignment_)[axis], size);
  }
}

// ---- in a grid

glm::vec2 GridLayoutGroup::SizeNow() const {
  const Screen& screen = Screen::Current();
  // The wide size counts if it is set and the screen is wider than high; a square screen uses the
  // usual one.
  return wideCellSize_ && screen.width > screen.height ? *wideCellSize_ : cellSize_;
}

int GridLayoutGroup::ColumnsIn(float width, int children) const {
  if (columns_ > 0) return columns_;
  // The last column has no gap after it, so one gap is added to the width: 320 with cells of 100
  // and spacing 10 gives 330 / 110 = 3. The small addition keeps rounding from losing a column
  // that just fits.
  const float fit = std::floor((width + spacing_.x + 0.001f) / std::max(SizeNow().x + spacing_.x, 0.001f));
  // At least 1, because LayOut divides by it.
  return std::clamp(ToInt(fit), 1, std::max(children, 1));
}

LayoutSize GridLayoutGroup::WantedSize(int axis) {
  const int count = static_cast<int>(Layout::ChildrenOf(Rectangle()).size());
  // While the width is still being asked for, it can't decide the columns, so a nearly square grid
  // is proposed: 10 children give 4 columns. For the height the width is settled, and the real
  // number is used.
  const int columns =
      axis == 0 && columns_ <= 0 ? ToInt(std::ceil(std::sqrt(count))) : ColumnsIn(Room(0), count);
  // Rows are rounded up: 10 children in 4 columns need 3.
  const int cells = axis == 0 ? columns : (count + columns - 1) / std::max(columns, 1);
  const auto sizeOf = [&](int n) {
    return static_cast<float>(n) * (SizeNow()[axis] + spacing_[axis]) - (n > 0 ? spacing_[axis] : 0) +
           PaddingOf(axis);
  };
  // Without fixed columns the least width is a single cell, so that a group above may narrow the
  // grid and it wraps into more rows.
  return {sizeOf(axis == 0 && columns_ <= 0 ? std::min(count, 1) : cells), sizeOf(cells), 0};
}

void GridLayoutGroup::LayOut(int axis) {
  const std::vector<RectTransform*> children = Layout::ChildrenOf(Rectangle());
  const int count = static_cast<int>(children.size()), columns = ColumnsIn(Room(0), count);
  // Columns that stay empty don't count, so 3 children in a grid of 5 columns are aligned as a
  // block of 3.
  const int cells = axis == 0 ? std::min(columns, count) : (count + columns - 1) / columns;
  const float size = SizeNow()[axis], step = size + spacing_[axis];
  // Negative if the cells need more than the room; the alignment then decides on which side they
  // stick out.
  const float over = Room(axis) - (static_cast<float>(cells) * step - spacing_[axis]);
  const float from = padding_[axis] + over * PartOf(alignment_)[axis];
  for (int i = 0; i < count; ++i) {
    // Filled row by row: with 3 columns, child 5 lands in column 2 of row 1, both counted from 0.
    const int cell = axis == 0 ? i % columns : i / columns;
    children[static_cast<std::size_t>(i)]->PutAt(axis, from + static_cast<float>(cell) * step, size);
  }
}

// ---- around the content

void ContentSizeFitter::SetFitsWidth(bool fits) {
  fits_[0] = fits;
  Layout::Mark(*this);
}

void ContentSizeFitter::SetFitsHeight(bool fits) {
  fits_[1] = fits;
  Layout::Mark(*this);
}

void ContentSizeFitter::OnEnable() { Layout::Mark(RectTransform::Need(Owner())); }

namespace {

bool IsSizedByItsGroup(const RectTransform& rect, int axis) {
  const RectTransform* above = rect.Parent();
  const auto* group = above ? above->Owner().Get<LayoutGroup>() : nullptr;
  if (!group || !group->Enabled()) return false;
  const auto* line = dynamic_cast<const LineLayoutGroup*>(group);
  // A line sizes its children only on the axes that it controls; other groups, such as the grid,
  // count as sizing both.
  if (line && !(axis == 0 ? line->ControlsWidth() : line->ControlsHeight())) return false;
  const std::vector<RectTransform*> children = Layout::ChildrenOf(*above);
  // A child that ignores the layout is not in this list, so it may fit itself even below a group.
  return std::find(children.begin(), children.end(), &rect) != children.end();
}

}  // namespace

/// The group knows how much room there is: if both set the size, neither would ever come to rest.
void ContentSizeFitter::LayOut(int axis) {
  if (!fits_[axis]) return;
  RectTransform& rect = RectTransform::Need(Owner());
  if (IsSizedByItsGroup(rect, axis)) return;
  // The wanted size takes in a group on the same object, which is how a rectangle closes around
  // its children.
  rect.SetSize(axis, Layout::WantedSize(rect, axis).preferred);
}

}  // namespace engine
