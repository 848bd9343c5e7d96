#include <gtest/gtest.h>

#include "engine/canvas/ScrollRect.h"
#include "engine/canvas/Text.h"
#include "engine/text/Format.h"
#include "engine/tween/Tween.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "utility/interface/SampleTableViewDataSource.h"

using namespace engine;
using namespace Corvane;

namespace {

/// Sections with a number of rows each. Headers are 50 high, rows 100; 10 lie between cells, 30 between
/// sections, 20 above and 40 below all of them.
struct Rows : Object, ITableViewDataSource {
  std::vector<int> sections;
  float header = 50, row = 100, padding = 20;
  Ref<TableViewCell> headerPrefab, rowPrefab;
  int hidden = 0;

  std::int32_t GetNumberOfSections() override { return static_cast<std::int32_t>(sections.size()); }
  std::int32_t GetNumberOfRows(std::int32_t i) override { return sections[static_cast<std::size_t>(i)]; }
  float GetHeaderHeight(TableView::Direction, std::int32_t) override { return header; }
  float GetRowHeight(TableView::Direction, std::int32_t, std::int32_t) override { return row; }
  float GetRowSpacing(std::int32_t) override { return 10; }
  float GetSectionSpacing() override { return padding * 1.5f; }
  float GetPaddingTop() override { return padding; }
  float GetPaddingBottom() override { return padding * 2; }
  TableViewCell* GetSectionHeaderPrefab(std::int32_t) override { return headerPrefab.Get(); }
  TableViewCell* GetCellPrefab(std::int32_t, std::int32_t) override { return rowPrefab.Get(); }
  void HandleCellDisplayed(TableViewCell& cell, std::int32_t section, std::int32_t row) override {
    cell.Owner().SetName(Format("{0}:{1}", section, row));
  }
  void HandleCellHidden(TableViewCell&) override { ++hidden; }
  void HandleHeaderDisplayed(TableViewCell& cell, std::int32_t section) override {
    cell.Owner().SetName(Format("{0}", section));
  }
  void HandleHeaderHidden(TableViewCell&) override { ++hidden; }
};

/// A view of 300 units on a list.
class Table : public testing::Test {
 protected:
  void Open(std::vector<int> sections, TableView::Direction direction = TableView::Direction::Vertical) {
    rows->sections = std::move(sections);
    rows->headerPrefab = MakeCell("header");
    rows->rowPrefab = MakeCell("row");
    scroll = game.AddImage({0, 0}, {300, 300}).Owner().Add<ScrollRect>();
    scroll->horizontal = direction == TableView::Direction::Horizontal;
    scroll->vertical = !scroll->horizontal;
    scroll->content = &game.AddRect({0, 0}, {300, 300}, &scroll->Owner());
    scroll->content->SetAnchorMin({0, 1});
    scroll->content->SetAnchorMax({0, 1});
    scroll->content->SetPivot({0, 1});
    scroll->content->SetAnchoredPosition({0, 0});
    table = scroll->Owner().Add<TableView>([&](TableView& one) {
      one.direction = direction;
      one.dataSource = rows.get();
    });
    game.Step(0.1f);
  }
  TableViewCell* MakeCell(const char* identifier) {
    auto* cell = game.AddRect({0, 0}, {300, 100}).Owner().Add<TableViewCell>();
    cell->reuseIdentifier = identifier;
    cell->Owner().SetActive(false);
    return cell;
  }
  void ScrollBy(glm::vec2 way) {
    scroll->content->SetAnchoredPosition(scroll->content->AnchoredPosition() + way);
    game.Step(0.1f);
    game.Step(0.1f);
  }
  std::string Shown() const {
    std::string names;
    for (const auto& cell : table->VisibleCells()) names += cell->Name() + " ";
    return names;
  }

  TestCanvas game;
  std::shared_ptr<Rows> rows = Make<Rows>();
  ScrollRect* scroll = nullptr;
  TableView* table = nullptr;
};

}  // namespace

TEST_F(Table, HasOnlyTheCellsInView) {
  Open({3, 0, 50});
  EXPECT_NE(table->Owner().Find("Reusable Cells Container"), nullptr);
  // Headers begin at 20, 430 and 510.
  EXPECT_EQ(scroll->content->Size().y, 510 + 60 + 50 * 110 - 10 + 40);
  EXPECT_EQ(Shown(), "0 0:0 0:1 0:2 ");
  EXPECT_EQ(RectTransform::Of(table->VisibleCells()[1]->Owner())->AnchoredPosition(), glm::vec2(0, -130));
  ScrollBy({0, 200});
  EXPECT_EQ(table->TopOffset(), 200);
  EXPECT_EQ(table->BottomOffset(), 500);
  EXPECT_EQ(Shown(), "0:1 0:2 1 ");
  EXPECT_EQ(rows->hidden, 2);
  ScrollBy({0, 3000});
  EXPECT_EQ(table->VisibleCells().size(), 4u) << "none of those before is left";
  ScrollBy({0, -3200});
  EXPECT_EQ(Shown(), "0 0:0 0:1 0:2 ");
  EXPECT_LE(scroll->content->Owner().Children().size(), 8u) << "cells are used again";
}

TEST_F(Table, IsFilledAlsoWhenItWasHiddenInItsFirstFrame) {
  TweenNumber(0, 1, 0.01f, [this](float) { scroll->Owner().SetActive(false); });
  Open({3});
  EXPECT_EQ(Shown(), "");
  scroll->Owner().SetActive(true);
  EXPECT_EQ(Shown(), "0 0:0 0:1 0:2 ");
}

TEST_F(Table, RunsToTheSideAsWell) {
  Open({50}, TableView::Direction::Horizontal);
  EXPECT_EQ(Shown(), "0 0:0 0:1 0:2 ");
  ScrollBy({-1000, 0});
  EXPECT_EQ(Shown(), "0:8 0:9 0:10 0:11 ");
  EXPECT_EQ(scroll->content->Size(), glm::vec2(20 + 60 + 50 * 110 - 10 + 40, 300));
}

TEST_F(Table, ShowsNothingWithoutAnything) {
  rows->header = rows->padding = 0;
  Open({0, 0});
  EXPECT_EQ(Shown(), "");
  rows->sections = {1};
  table->ReloadNoPurgeCache();
  EXPECT_EQ(Shown(), "0:0 ");
}

TEST_F(Table, KeepsCellsUntilItIsToldToForgetThem) {
  Open({2});
  const Ref<TableViewCell> header = table->VisibleCells()[0], row = table->VisibleCells()[2];
  rows->rowPrefab->reuseIdentifier = "other";
  table->ReloadNoPurgeCache();
  EXPECT_EQ(table->VisibleCells()[0], header);
  EXPECT_NE(table->VisibleCells()[2], row);
  EXPECT_TRUE(row) << "it waits";
  table->ReloadAndPurgeCache();
  EXPECT_FALSE(row || header);
  EXPECT_EQ(Shown(), "0 0:0 0:1 ");
}

TEST_F(Table, LeavesNoCellThatNobodyCanUse) {
  Open({50});
  rows->rowPrefab->reuseIdentifier = "";
  table->ReloadAndPurgeCache();
  for (int i = 0; i < 10; ++i) ScrollBy({0, i % 2 ? -1000 : 1000});
  EXPECT_LE(scroll->content->Owner().Children().size(), 5u);
}

TEST_F(Table, IsFilledFromTheSectionsOfTheSample) {
  Open({});
  rows->rowPrefab->Owner().Add<Text>();
  table->dataSource = game.Spawn<SampleTableViewDataSource>([&](SampleTableViewDataSource& one) {
    one.sections = {{nullptr, rows->rowPrefab, 50, 100, 1, 10},
                    {rows->headerPrefab, rows->rowPrefab, 50, 100, 5, 10}};
    one.topPadding = 20;
  });
  table->ReloadNoPurgeCache();
  EXPECT_EQ(Shown(), "Content 0:0 Header 1 Content 1:0 Content 1:1 ");
  EXPECT_EQ(table->VisibleCells()[2]->Owner().Get<Text>()->GetText(), "Content 1:0");
}
