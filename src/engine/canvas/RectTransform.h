#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "engine/base/Rect.h"
#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

class Canvas;
class CanvasGroup;
class Graphic;
class Mask;

/// How much room a rectangle asks for along one axis. Below 0: no opinion.
struct LayoutSize {
  float min = -1, preferred = -1, flexible = -1;
};

/// What a rectangle has otherwise on a screen that is wider than high.
struct WidePlacement {
  DESCRIBED(WidePlacement)
  std::optional<glm::vec2> anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta;
};

/// A rectangle of the interface. Its corners are tied to two anchors, which are points of the parent's
/// rectangle from (0, 0), lower left, to (1, 1). It places its object so that the pivot, a point of its own
/// rectangle, lies at the object's position; moving the object moves the rectangle.
class RectTransform final : public Component {
  DESCRIBED(RectTransform, engine::Component)
 public:
  /// That of an object; null if it has none.
  static RectTransform* Of(const SceneObject& object);
  /// The same, made when there is none.
  static RectTransform& Need(SceneObject& object);
  RectTransform* Parent() const;

  glm::vec2 AnchorMin() const { return Now(anchorMin_, wide_.anchorMin); }
  void SetAnchorMin(glm::vec2 anchor) { Set(anchorMin_, wide_.anchorMin, anchor); }
  glm::vec2 AnchorMax() const { return Now(anchorMax_, wide_.anchorMax); }
  void SetAnchorMax(glm::vec2 anchor) { Set(anchorMax_, wide_.anchorMax, anchor); }
  glm::vec2 Pivot() const { return Now(pivot_, wide_.pivot); }
  void SetPivot(glm::vec2 pivot) { Set(pivot_, wide_.pivot, pivot); }
  /// Where the pivot is, seen from the same point between the anchors.
  glm::vec2 AnchoredPosition() const;
  void SetAnchoredPosition(glm::vec2 position);
  /// How much larger it is than the distance between the anchors.
  glm::vec2 SizeDelta() const { return Now(sizeDelta_, wide_.sizeDelta); }
  void SetSizeDelta(glm::vec2 size) { Set(sizeDelta_, wide_.sizeDelta, size); }
  /// From the lower left anchor to the lower left corner, and the same at the upper right.
  glm::vec2 OffsetMin() const { return AnchoredPosition() - SizeDelta() * Pivot(); }
  void SetOffsetMin(glm::vec2 offset);
  glm::vec2 OffsetMax() const { return AnchoredPosition() + SizeDelta() * (1.0f - Pivot()); }
  void SetOffsetMax(glm::vec2 offset);
  const WidePlacement& Wide() const { return wide_; }
  void SetWide(const WidePlacement& wide);

  glm::vec2 Size() const;
  /// Gives it a width (axis 0) or height (axis 1), whatever the anchors.
  void SetSize(int axis, float size);
  /// Ties it to the parent's upper left corner: its distance from there, and its size, along one axis.
  void PutAt(int axis, float distance, float size);
  /// Covers the parent's rectangle.
  void Fill();

  /// The rectangle in the space of its object: the pivot is at (0, 0).
  Rect OwnRect() const;
  /// Lower left, upper left, upper right, lower right.
  std::array<glm::vec3, 4> LocalCorners() const;
  std::array<glm::vec3, 4> WorldCorners() const;

  Event<> SizeChanged;

  void OnEnable() override;
  void OnDisable() override;
  void OnHierarchyChanged() override;

  // What else is on this object and enabled; it enters itself.
  Canvas* canvas = nullptr;
  CanvasGroup* group = nullptr;
  Graphic* graphic = nullptr;
  Mask* mask = nullptr;

 private:
  friend class Canvas;
  friend class Layout;

  static bool IsWide();
  static const glm::vec2& Now(const glm::vec2& own, const std::optional<glm::vec2>& wide) {
    return wide && IsWide() ? *wide : own;
  }
  void Set(glm::vec2& own, std::optional<glm::vec2>& wide, glm::vec2 value);
  template <glm::vec2 RectTransform::*value> glm::vec2 Stored() const { return this->*value; }
  template <glm::vec2 RectTransform::*value> void Store(glm::vec2 x) {
    this->*value = x;
    if (isPlaced_) Place();
  }
  glm::vec2 StoredPosition() const;
  void StorePosition(glm::vec2 position);
  glm::vec2 Moved() const;
  bool StaysInPlace() const;
  void Settle() const;
  void Place();
  void PlaceAll();

  glm::vec2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f}, anchoredPosition_{0}, sizeDelta_{100};
  WidePlacement wide_;

  // Where it was placed last. Whoever has moved the object since has moved the anchored position.
  bool isPlaced_ = false;
  Ref<SceneObject> placedUnder_;
  glm::vec2 size_{0}, corner_{0}, place_{0};

  struct AxisLayout {
    LayoutSize wanted;
    bool isKnown = false;  // what it wants
    bool isDue = false;
  };
  AxisLayout layout_[2];
  bool isQueued_ = false;
};

}  // namespace engine
