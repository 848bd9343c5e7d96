#pragma once
#include <compare>
#include <deque>
#include <glm/vec2.hpp>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class ScrollRect;
}

namespace Corvane {

class ITableViewDataSource;

/// The base of what a TableView shows.
class TableViewCell : public engine::Component {
  DESCRIBED(TableViewCell, engine::Component)

 public:
  std::string reuseIdentifier;  // cells with the same one can stand for each other; empty: for none

  std::int32_t Section() const { return section_; }
  std::int32_t Row() const { return row_; }
  void SetIndex(std::int32_t section, std::int32_t row) {
    section_ = section;
    row_ = row;
  }
  virtual void OnShown() {}
  virtual void OnHidden() {}

 private:
  std::int32_t section_ = 0, row_ = 0;
};

/// A long list, of which only the cells in view exist. Its data source tells what stands there. It belongs
/// beside a ScrollRect.
class TableView : public engine::Component {
  DESCRIBED(TableView, engine::Component)

 public:
  enum class Direction : std::int32_t { Vertical = 0, Horizontal = 1 };
  friend DESCRIBED_ENUM(Direction, Vertical, Horizontal);

  /// Row -1 is the header of the section.
  struct Index {
    std::int32_t section = 0, row = -1;
    auto operator<=>(const Index&) const = default;
  };

  /// Where the cells of a section begin, from the leading edge of the table.
  struct SectionSize {
    SectionSize(ITableViewDataSource& source, Direction direction, std::int32_t section, float top,
                bool isLast);

    std::vector<float> rows;  // the header's place comes first
    float Top, Bottom;
    bool HasHeader;

    std::int32_t RowCount() const { return static_cast<std::int32_t>(rows.size()) - 1; }
    bool Empty() const { return RowCount() == 0 && Bottom <= Top; }
    float Offset(std::int32_t index) const { return rows.at(static_cast<std::size_t>(index)); }
    /// -2 outside, and before the header.
    std::int32_t RowAt(float offset) const;
    // False at the ends of the section, where the index stays.
    bool Next(std::int32_t& index) const { return index + 1 < RowCount() && (++index, true); }
    bool Prev(std::int32_t& index) const { return index > -1 && (--index, true); }
  };

  class TableSize {
   public:
    TableSize() = default;
    TableSize(ITableViewDataSource& source, Direction direction);

    const std::vector<SectionSize>& Sections() const { return sections_; }
    std::int32_t SectionCount() const { return static_cast<std::int32_t>(sections_.size()); }
    const SectionSize& FirstSection() const { return sections_.front(); }
    const SectionSize& LastSection() const { return sections_.back(); }
    bool Empty() const;
    float TotalHeight() const { return sections_.empty() ? 0 : sections_.back().Bottom; }
    float Offset(Index cell) const;
    Index Last() const;
    /// Below 0 when the first of them comes first.
    static std::int32_t IndexCompare(std::int32_t s0, std::int32_t r0, std::int32_t s1, std::int32_t r1) {
      return s0 == s1 ? r0 - r1 : s0 - s1;
    }
    /// -1 outside.
    std::int32_t SectionAt(float offset) const;
    std::optional<Index> RowAt(float offset) const;
    /// The first and the last cell there.
    std::optional<std::pair<Index, Index>> FindCellRange(float startOffset, float endOffset) const;
    // None behind the ends.
    std::optional<Index> Next(Index cell) const;
    std::optional<Index> Prev(Index cell) const;

   private:
    std::vector<SectionSize> sections_;
  };

  Direction direction = Direction::Vertical;
  engine::Ref<engine::Object> dataSource;  // an ITableViewDataSource

  ITableViewDataSource* DataSource() const;
  std::int32_t NumberOfSections() const;
  std::int32_t NumberOfRows(std::int32_t section) const;
  const std::deque<engine::Ref<TableViewCell>>& VisibleCells() const { return visibleCells_; }
  // What is seen of the table, from its leading edge.
  float TopOffset() const { return OffsetOf(false); }
  float BottomOffset() const { return OffsetOf(true); }

  /// The data source has others. `purgeCache`: all cells are made anew.
  void ReloadData(bool purgeCache);
  void ReloadNoPurgeCache() { ReloadData(false); }
  void ReloadAndPurgeCache() { ReloadData(true); }
  /// The one that left the view last; null without any.
  TableViewCell* GetReusableCell(const std::string& identifier);

  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override { StartRoutine(Begin()); }

 private:
  engine::Routine Begin();
  engine::ScrollRect& Scroll() const;
  float OffsetOf(bool end) const;

  void OnScrolled(glm::vec2 position);
  void RemoveInvisible();
  void GenerateCells();
  void GenerateCells(std::optional<Index> from, Index to, bool backward);
  void AddCell(Index index, bool inFront);
  void Place(TableViewCell& cell, float extent) const;
  void Cache(TableViewCell& cell);

  std::deque<engine::Ref<TableViewCell>> visibleCells_;  // in their order
  std::map<std::string, std::vector<engine::Ref<TableViewCell>>> reusableCells_;
  TableSize tableSize_;
  bool started_ = false;
};

/// What a TableView shows, and how much room it needs.
class ITableViewDataSource {
 public:
  virtual ~ITableViewDataSource() = default;
  virtual std::int32_t GetNumberOfSections() = 0;
  virtual std::int32_t GetNumberOfRows(std::int32_t section) = 0;
  virtual float GetHeaderHeight(TableView::Direction direction, std::int32_t section) = 0;  // 0: without one
  virtual float GetRowHeight(TableView::Direction direction, std::int32_t section, std::int32_t row) = 0;
  virtual float GetRowSpacing(std::int32_t section) = 0;  // between the cells of a section
  virtual float GetSectionSpacing() = 0;
  virtual float GetPaddingTop() = 0;
  virtual float GetPaddingBottom() = 0;
  virtual TableViewCell* GetSectionHeaderPrefab(std::int32_t section) = 0;  // may be null
  virtual TableViewCell* GetCellPrefab(std::int32_t section, std::int32_t row) = 0;
  virtual void HandleCellDisplayed(TableViewCell& cell, std::int32_t section, std::int32_t row) = 0;
  virtual void HandleCellHidden(TableViewCell& cell) = 0;
  virtual void HandleHeaderDisplayed(TableViewCell& cell, std::int32_t section) = 0;
  virtual void HandleHeaderHidden(TableViewCell& cell) = 0;
};

}  // namespace Corvane
