#pragma once
#include <vector>

#include "engine/canvas/RectTransform.h"

namespace engine {

/// A component that says how much room its rectangle needs. Several on one object: the highest priority that
/// has an opinion counts, among equals the largest.
class ILayoutElement {
  DESCRIBED(ILayoutElement)
 public:
  virtual ~ILayoutElement() = default;
  /// Axis 0 is the width. When the height is asked for, the rectangle has its width already.
  virtual LayoutSize WantedSize(int axis) = 0;
  virtual int LayoutPriority() const { return 0; }
};

/// A component that sets sizes and places along one axis, first all widths, then the heights: those of the
/// children, or just the size of its own rectangle (a self-controller).
class ILayoutController {
  DESCRIBED(ILayoutController)
 public:
  virtual ~ILayoutController() = default;
  virtual void LayOut(int axis) = 0;
  virtual bool IsSelfController() const { return false; }
};

/// Keeps rectangles in order. What has changed is laid out once, before the next picture.
class Layout {
 public:
  /// What the rectangle wants, or how it treats its children, has changed.
  static void Mark(RectTransform& rect);
  static void Mark(const Component& component);  // that of its object
  /// Lays out the rectangle and all below it within this call.
  static void Settle(RectTransform& rect);
  /// Whatever is marked.
  static void SettleAll();

  /// What the components of a rectangle ask for; everything from 0 up.
  static LayoutSize WantedSize(RectTransform& rect, int axis);
  /// The size that it has, after it has fitted itself.
  static float OwnSize(RectTransform& rect, int axis);
  /// The active children that take part in a group, in order.
  static std::vector<RectTransform*> ChildrenOf(const RectTransform& rect);

 private:
  friend class RectTransform;
  static void NoteSize(RectTransform& rect, int axis);
  static void Flag(RectTransform& rect, int axis);
  static void Arrange(RectTransform& rect, int axis);
};

}  // namespace engine
