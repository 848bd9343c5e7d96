#pragma once
#include <glm/vec4.hpp>
#include <optional>

#include "engine/canvas/Align.h"
#include "engine/canvas/Layout.h"

namespace engine {

/// Keeps its children in order.
class LayoutGroup : public Component, public ILayoutElement, public ILayoutController {
  DESCRIBED(LayoutGroup, engine::Component, engine::ILayoutElement, engine::ILayoutController)
 public:
  /// Room that stays free at the left, top, right and bottom.
  glm::vec4 Padding() const { return padding_; }
  void SetPadding(glm::vec4 padding) { Change(padding_, padding); }
  /// Where the children stand when there is room left.
  Align Alignment() const { return alignment_; }
  void SetAlignment(Align alignment) { Change(alignment_, alignment); }

  void OnEnable() override { Layout::Mark(Rectangle()); }
  void OnDisable() override { Layout::Mark(*this); }

 protected:
  template <class T> void Change(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Layout::Mark(*this);
  }
  /// Both sides of the padding along an axis.
  float PaddingOf(int axis) const { return padding_[axis] + padding_[axis + 2]; }
  float Room(int axis) const { return Rectangle().Size()[axis] - PaddingOf(axis); }
  RectTransform& Rectangle() const;

  glm::vec4 padding_{0};
  Align alignment_ = Align::TopLeft;
};

/// Children in a line. It gives them the sizes that they want, unless told otherwise.
class LineLayoutGroup : public LayoutGroup {
  DESCRIBED(LineLayoutGroup, engine::LayoutGroup)
 public:
  float Spacing() const { return spacing_; }
  void SetSpacing(float spacing) { Change(spacing_, spacing); }
  // Whether it sets the widths and heights of the children; if not, they keep their own.
  bool ControlsWidth() const { return controls_[0]; }
  void SetControlsWidth(bool controls) { Change(controls_[0], controls); }
  bool ControlsHeight() const { return controls_[1]; }
  void SetControlsHeight(bool controls) { Change(controls_[1], controls); }
  // Whether the children share all the room that is there.
  bool FillsWidth() const { return fills_[0]; }
  void SetFillsWidth(bool fills) { Change(fills_[0], fills); }
  bool FillsHeight() const { return fills_[1]; }
  void SetFillsHeight(bool fills) { Change(fills_[1], fills); }

  LayoutSize WantedSize(int axis) override;
  void LayOut(int axis) override;

 protected:
  explicit LineLayoutGroup(int line) : line_(line) {}

 private:
  LayoutSize WantedBy(RectTransform& child, int axis) const;
  void LayOutAlong(const std::vector<RectTransform*>& children);
  void LayOutAcross(const std::vector<RectTransform*>& children);

  const int line_;  // the axis of the line
  float spacing_ = 0;
  bool controls_[2] = {true, true}, fills_[2] = {false, false};
};

class HorizontalLayoutGroup final : public LineLayoutGroup {
  DESCRIBED(HorizontalLayoutGroup, engine::LineLayoutGroup)
 public:
  HorizontalLayoutGroup() : LineLayoutGroup(0) {}
};

class VerticalLayoutGroup final : public LineLayoutGroup {
  DESCRIBED(VerticalLayoutGroup, engine::LineLayoutGroup)
 public:
  VerticalLayoutGroup() : LineLayoutGroup(1) {}
};

/// Children in cells of one size, row by row from the upper left.
class GridLayoutGroup final : public LayoutGroup {
  DESCRIBED(GridLayoutGroup, engine::LayoutGroup)
 public:
  glm::vec2 CellSize() const { return cellSize_; }
  void SetCellSize(glm::vec2 size) { Change(cellSize_, size); }
  /// On a screen that is wider than high; none: the same.
  const std::optional<glm::vec2>& WideCellSize() const { return wideCellSize_; }
  void SetWideCellSize(const std::optional<glm::vec2>& size) { Change(wideCellSize_, size); }
  glm::vec2 Spacing() const { return spacing_; }
  void SetSpacing(glm::vec2 spacing) { Change(spacing_, spacing); }
  /// 0: as many as fit into the width.
  std::int32_t Columns() const { return columns_; }
  void SetColumns(std::int32_t columns) { Change(columns_, columns); }

  LayoutSize WantedSize(int axis) override;
  void LayOut(int axis) override;

 private:
  glm::vec2 SizeNow() const;
  int ColumnsIn(float width, int children) const;

  glm::vec2 cellSize_{100}, spacing_{0};
  std::optional<glm::vec2> wideCellSize_;
  std::int32_t columns_ = 0;
};

/// Gives its own rectangle the size that its content wants.
class ContentSizeFitter final : public Component, public ILayoutController {
  DESCRIBED(ContentSizeFitter, engine::Component, engine::ILayoutController)
 public:
  bool FitsWidth() const { return fits_[0]; }
  void SetFitsWidth(bool fits);
  bool FitsHeight() const { return fits_[1]; }
  void SetFitsHeight(bool fits);

  void LayOut(int axis) override;
  bool IsSelfController() const override { return true; }
  void OnEnable() override;

 private:
  bool fits_[2] = {false, false};
};

}  // namespace engine
