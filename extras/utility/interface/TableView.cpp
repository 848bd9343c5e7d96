/*
 * Shows a long list with cells for the visible stretch alone. ReloadData asks the data source for
 * the sizes, turns them into offsets in tableSize_, sizes the scroll content by them and creates
 * the cells in view. Scrolling then goes through OnScrolled, which caches cells that left the view
 * and adds new ones at either end of visibleCells_. That list must stay sorted by index, as both
 * steps work from its ends. When the sizes or counts of the data source change, the offsets are
 * right again only after another ReloadData.
 */
#include "utility/interface/TableView.h"

#include <algorithm>

#include "engine/canvas/ScrollRect.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"

using engine::RectTransform;

namespace Corvane {

DESCRIBE(TableViewCell) { type.Field<&TableViewCell::reuseIdentifier>("reuseIdentifier"); }
DESCRIBE(TableView) {
  type.Field<&TableView::direction>("direction");
  type.Field<&TableView::dataSource>("dataSource");
  type.Method<&TableView::ReloadNoPurgeCache>("ReloadNoPurgeCache");
  type.Method<&TableView::ReloadAndPurgeCache>("ReloadAndPurgeCache");
}

namespace {
// Indices compare by section first and then by row, so a header, at row -1, comes before the rows
// of its section.
TableView::Index IndexOf(const TableViewCell& cell) { return {cell.Section(), cell.Row()}; }
}  // namespace

// ---- where the cells are

TableView::SectionSize::SectionSize(ITableViewDataSource& source, Direction direction, std::int32_t section,
                                    float top, bool isLast)
    : Top(top) {
  const float spacing = source.GetRowSpacing(section);
  const float header = std::max(0.0f, source.GetHeaderHeight(direction, section));
  HasHeader = header > 0;
  // With top 0, padding 10, a header of 30, spacing 5 and two rows of 50, rows becomes 10, 45, 100
  // and Bottom 150, before the section spacing is added.
  rows.push_back(top + (section == 0 ? source.GetPaddingTop() : 0));
  Bottom = rows[0] + header;
  float next = HasHeader ? Bottom + spacing : Bottom;
  const std::int32_t count = source.GetNumberOfRows(section);
  for (std::int32_t row = 0; row < count; ++row) {
    rows.push_back(next);
    Bottom = next + source.GetRowHeight(direction, section, row);
    next = Bottom + spacing;
  }
  Bottom += isLast ? source.GetPaddingBottom() : source.GetSectionSpacing();
}

std::int32_t TableView::SectionSize::RowAt(float offset) const {
  if (offset < Top || offset > Bottom) return -2;
  // The last place that begins at or before the offset counts, so the gap behind a cell belongs to
  // that cell. One of the 2 steps back from the bound, the other allows for the header: with rows
  // 10, 45, 100 an offset of 60 gives row 0, and 20 gives the header, -1.
  const auto behind = std::ranges::upper_bound(rows, offset);
  return static_cast<std::int32_t>(behind - rows.begin()) - 2;
}

TableView::TableSize::TableSize(ITableViewDataSource& source, Direction direction) {
  const std::int32_t count = source.GetNumberOfSections();
  for (std::int32_t i = 0; i < count; ++i) {
    // TotalHeight() is still the bottom of the section before, which becomes the top of this one.
    sections_.emplace_back(source, direction, i, TotalHeight(), i + 1 == count);
  }
}

// Also true without any section. Last() needs one, so this is asked before cells are looked up.
bool TableView::TableSize::Empty() const { return std::ranges::all_of(sections_, &SectionSize::Empty); }

float TableView::TableSize::Offset(Index cell) const {
  return sections_.at(static_cast<std::size_t>(cell.section)).Offset(cell.row + 1);
}

TableView::Index TableView::TableSize::Last() const {
  return {SectionCount() - 1, LastSection().RowCount() - 1};
}

std::int32_t TableView::TableSize::SectionAt(float offset) const {
  if (offset < 0 || offset > TotalHeight()) return -1;
  const auto behind = std::ranges::upper_bound(sections_, offset, {}, &SectionSize::Top);
  return static_cast<std::int32_t>(behind - sections_.begin()) - 1;
}

std::optional<TableView::Index> TableView::TableSize::RowAt(float offset) const {
  const std::int32_t section = SectionAt(offset);
  const std::int32_t row = section < 0 ? -2 : sections_[static_cast<std::size_t>(section)].RowAt(offset);
  return row < -1 ? std::nullopt : std::optional(Index{section, row});
}

std::optional<std::pair<TableView::Index, TableView::Index>> TableView::TableSize::FindCellRange(
    float startOffset, float endOffset) const {
  if (endOffset < 0 || Empty() || TotalHeight() < startOffset) return {};
  // A start without a cell, as in the top padding, falls back to the first header, and an end
  // without one to the last cell.
  return std::pair(RowAt(startOffset).value_or(Index()), RowAt(endOffset).value_or(Last()));
}

std::optional<TableView::Index> TableView::TableSize::Next(Index cell) const {
  if (cell == Last()) return {};
  // The section moves the row on in `cell`, which is a copy. Behind its last row comes the next
  // header: if section 0 has two rows, {0, 1} leads to {1, -1}.
  const bool isInside = sections_[static_cast<std::size_t>(cell.section)].Next(cell.row);
  return isInside ? cell : Index{cell.section + 1, -1};
}

std::optional<TableView::Index> TableView::TableSize::Prev(Index cell) const {
  if (cell == Index()) return {};
  if (sections_[static_cast<std::size_t>(cell.section)].Prev(cell.row)) return cell;
  // Index() was ruled out above, so there is a section before this one. If that has no rows, the
  // result is its header.
  return Index{cell.section - 1, sections_[static_cast<std::size_t>(cell.section - 1)].RowCount() - 1};
}

// ---- what is seen of them

ITableViewDataSource* TableView::DataSource() const {
  return dynamic_cast<ITableViewDataSource*>(dataSource.Get());
}
std::int32_t TableView::NumberOfSections() const { return DataSource()->GetNumberOfSections(); }
std::int32_t TableView::NumberOfRows(std::int32_t section) const {
  return DataSource()->GetNumberOfRows(section);
}

engine::ScrollRect& TableView::Scroll() const { return *Owner().Get<engine::ScrollRect>(); }

// Measures in the content's own space, where y grows upwards while offsets grow downwards: with
// yMax 0 and the viewport's edges at -200 and -800, the offsets are 200 and 800.
float TableView::OffsetOf(bool end) const {
  const RectTransform& content = *Scroll().content;
  const auto corners = Scroll().Viewport().WorldCorners();
  const glm::vec3 start = content.Owner().ToLocal(corners[1]), other = content.Owner().ToLocal(corners[3]);
  const engine::Rect whole = content.OwnRect();
  if (direction == Direction::Vertical) return whole.yMax() - (end ? other.y : start.y);
  return (end ? other.x : start.x) - whole.x;
}

/// It stays empty: cells wait beside those in view.
void TableView::OnWake() { engine::Spawn("Reusable Cells Container", &Owner()); }

void TableView::OnEnable() {
  Scroll().onValueChanged.Set<&TableView::OnScrolled>(this);
  if (started_) ReloadData(false);
}
void TableView::OnDisable() { Scroll().onValueChanged.Remove<&TableView::OnScrolled>(this); }

/// The rectangles have their sizes then.
engine::Routine TableView::Begin() {
  started_ = true;  // a table that is hidden before then is filled when it is shown again
  co_await engine::EndOfFrame();
  ReloadData(false);
}

void TableView::ReloadData(bool purgeCache) {
  ITableViewDataSource* source = DataSource();
  if (!source) return;
  if (purgeCache) {
    for (const auto& [identifier, cells] : reusableCells_) {
      for (const auto& cell : cells) engine::Destroy(&cell->Owner());
    }
    reusableCells_.clear();
  }
  for (const auto& cell : visibleCells_) {
    if (purgeCache || cell->reuseIdentifier.empty()) {
      engine::Destroy(&cell->Owner());
    } else {
      Cache(*cell);
    }
  }
  visibleCells_.clear();
  tableSize_ = TableSize(*source, direction);
  // The content needs its new size before cells are generated, since OffsetOf measures the
  // viewport against its rectangle.
  Scroll().content->SetSize(direction == Direction::Vertical ? 1 : 0, tableSize_.TotalHeight());
  GenerateCells();
}

void TableView::OnScrolled(glm::vec2 /*position*/) {
  if (tableSize_.Empty() || !DataSource()) return;
  // If rows 3 to 7 exist and 5 to 9 are now in view, 3 and 4 go here. The backward run below would
  // start at 4 and adds nothing, and the forward one adds 8 and 9.
  RemoveInvisible();
  // After a long jump there is no neighbour left to go on from, so the whole range is looked up
  // anew.
  if (visibleCells_.empty()) return GenerateCells();
  const Index first = tableSize_.RowAt(TopOffset()).value_or(Index());
  const Index last = tableSize_.RowAt(BottomOffset()).value_or(tableSize_.Last());
  GenerateCells(tableSize_.Prev(IndexOf(*visibleCells_.front())), first, true);
  GenerateCells(tableSize_.Next(IndexOf(*visibleCells_.back())), last, false);
}

void TableView::RemoveInvisible() {
  const auto first = tableSize_.RowAt(TopOffset()), last = tableSize_.RowAt(BottomOffset());
  while (first && !visibleCells_.empty() && IndexOf(*visibleCells_.front()) < *first) {
    Cache(*visibleCells_.front());
    visibleCells_.pop_front();
  }
  while (last && !visibleCells_.empty() && IndexOf(*visibleCells_.back()) > *last) {
    Cache(*visibleCells_.back());
    visibleCells_.pop_back();
  }
}

void TableView::GenerateCells() {
  if (const auto seen = tableSize_.FindCellRange(TopOffset(), BottomOffset())) {
    GenerateCells(seen->first, seen->second, false);
  }
}

// Both ends are included. An empty `from`, which Prev gives at the first header and Next at the
// last cell, adds nothing.
void TableView::GenerateCells(std::optional<Index> from, Index to, bool backward) {
  for (auto i = from; i && (backward ? *i >= to : *i <= to);
       i = backward ? tableSize_.Prev(*i) : tableSize_.Next(*i)) {
    AddCell(*i, backward);
  }
}

void TableView::AddCell(Index index, bool inFront) {
  ITableViewDataSource& source = *DataSource();
  const bool isHeader = index.row < 0;
  const TableViewCell* original = isHeader ? source.GetSectionHeaderPrefab(index.section)
                                           : source.GetCellPrefab(index.section, index.row);
  if (!original) return;
  TableViewCell* cell = GetReusableCell(original->reuseIdentifier);
  if (!cell) cell = engine::Instantiate(*original, &Scroll().content->Owner());
  // Place reads the index back from the cell, so it has to be set first. The data source hears of
  // the cell last, when it is placed and listed.
  cell->SetIndex(index.section, index.row);
  Place(*cell, isHeader ? source.GetHeaderHeight(direction, index.section)
                        : source.GetRowHeight(direction, index.section, index.row));
  inFront ? visibleCells_.emplace_front(cell) : visibleCells_.emplace_back(cell);
  isHeader ? source.HandleHeaderDisplayed(*cell, index.section)
           : source.HandleCellDisplayed(*cell, index.section, index.row);
}

/// Its middle lies in the middle of its place, which is as wide as the table.
void TableView::Place(TableViewCell& cell, float extent) const {
  RectTransform& rect = RectTransform::Need(cell.Owner());
  // The extent only helps to find the middle; the cell keeps its own size along the scrolling. A
  // place at 45 with an extent of 50 has its middle at 70, which is y -70 in a vertical table.
  const float middle = tableSize_.Offset(IndexOf(cell)) + extent / 2;
  const bool isVertical = direction == Direction::Vertical;
  cell.Owner().SetLocalScale(glm::vec3(1));
  rect.SetAnchorMin(isVertical ? glm::vec2(0, 1) : glm::vec2(0, 0));
  rect.SetAnchorMax(isVertical ? glm::vec2(1, 1) : glm::vec2(0, 1));
  rect.SetSizeDelta(isVertical ? glm::vec2(0, rect.SizeDelta().y) : glm::vec2(rect.SizeDelta().x, 0));
  rect.SetAnchoredPosition(isVertical ? glm::vec2(0, -middle) : glm::vec2(middle, 0));
}

TableViewCell* TableView::GetReusableCell(const std::string& identifier) {
  const auto found = reusableCells_.find(identifier);
  if (found == reusableCells_.end() || found->second.empty()) return nullptr;
  TableViewCell* cell = found->second.back().Get();
  found->second.pop_back();
  return cell;
}

/// It waits out of sight, if others can use it.
void TableView::Cache(TableViewCell& cell) {
  // The data source is told first, while the cell still exists. Taking it out of visibleCells_ is
  // left to the caller.
  cell.Row() < 0 ? DataSource()->HandleHeaderHidden(cell) : DataSource()->HandleCellHidden(cell);
  if (cell.reuseIdentifier.empty()) return engine::Destroy(&cell.Owner());
  RectTransform::Need(cell.Owner()).SetAnchoredPosition({-5000, 5000});
  reusableCells_[cell.reuseIdentifier].emplace_back(&cell);
}

}  // namespace Corvane
