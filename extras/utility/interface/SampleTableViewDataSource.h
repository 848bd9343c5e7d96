#pragma once
#include "utility/interface/TableView.h"

namespace Corvane {

/// Shows how to fill a TableView: each cell says where it stands.
class SampleTableViewDataSource : public engine::Component, public ITableViewDataSource {
  DESCRIBED(SampleTableViewDataSource, engine::Component)

 public:
  struct Section {
    DESCRIBED(Section)

    engine::Ref<TableViewCell> header, cell;  // without a header it has none
    float headerHeight = 0, cellHeight = 0;
    std::int32_t numberOfRows = 0;
    float spacing = 0;
  };
  std::vector<Section> sections;
  float sectionSpacing = 0, topPadding = 0, bottomPadding = 0;

  std::int32_t GetNumberOfSections() override { return static_cast<std::int32_t>(sections.size()); }
  std::int32_t GetNumberOfRows(std::int32_t section) override { return At(section).numberOfRows; }
  float GetHeaderHeight(TableView::Direction, std::int32_t section) override {
    return At(section).header ? At(section).headerHeight : 0;
  }
  float GetRowHeight(TableView::Direction, std::int32_t section, std::int32_t) override {
    return At(section).cellHeight;
  }
  float GetRowSpacing(std::int32_t section) override { return At(section).spacing; }
  float GetSectionSpacing() override { return sectionSpacing; }
  float GetPaddingTop() override { return topPadding; }
  float GetPaddingBottom() override { return bottomPadding; }
  TableViewCell* GetSectionHeaderPrefab(std::int32_t section) override { return At(section).header.Get(); }
  TableViewCell* GetCellPrefab(std::int32_t section, std::int32_t) override { return At(section).cell.Get(); }
  void HandleCellDisplayed(TableViewCell& cell, std::int32_t section, std::int32_t row) override;
  void HandleCellHidden(TableViewCell&) override {}
  void HandleHeaderDisplayed(TableViewCell& cell, std::int32_t section) override;
  void HandleHeaderHidden(TableViewCell&) override {}

 private:
  const Section& At(std::int32_t section) const { return sections.at(static_cast<std::size_t>(section)); }
};

}  // namespace Corvane
