#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/canvas/RectTransform.h"
#include "engine/reflect/WiredEvent.h"

namespace engine {

enum class ScrollBounds : std::uint8_t {
  Free,     // the content may go anywhere
  Elastic,  // it can be pulled over its ends, and comes back
  Hard      // it stops there
};
DESCRIBED_ENUM(ScrollBounds, Free, Elastic, Hard)

/// Shows a part of a larger content, which a finger or the wheel moves.
class ScrollRect final : public Component,
                         public IBeginDragHandler,
                         public IDragHandler,
                         public IEndDragHandler,
                         public IScrollHandler {
  DESCRIBED(ScrollRect, engine::Component)
 public:
  Ref<RectTransform> content;
  Ref<RectTransform> viewport;  // none: its own rectangle
  bool horizontal = false, vertical = true;
  ScrollBounds bounds = ScrollBounds::Elastic;
  float elasticity = 0.1f;  // about how many seconds coming back takes
  bool inertia = true;
  float decelerationRate = 0.135f;       // what is left of the velocity after a second
  float wheelStep = 90;                  // units for one step of the wheel
  WiredEvent<glm::vec2> onValueChanged;  // the normalised position, however it has changed

  /// Units in a second; it goes on by itself when the finger has let go.
  glm::vec2 velocity{0};

  /// From (0, 0), where the lower left end of the content is seen, to (1, 1).
  glm::vec2 NormalizedPosition() const;
  void SetNormalizedPosition(glm::vec2 position);
  float HorizontalNormalizedPosition() const { return NormalizedPosition().x; }
  void SetHorizontalNormalizedPosition(float x) { SetNormalizedPosition({x, NormalizedPosition().y}); }
  float VerticalNormalizedPosition() const { return NormalizedPosition().y; }
  void SetVerticalNormalizedPosition(float y) { SetNormalizedPosition({NormalizedPosition().x, y}); }
  void StopMovement() { velocity = glm::vec2(0); }
  RectTransform& Viewport() const;

  void OnMayDrag(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnScroll(const PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;
  void OnLate() override;

 private:
  bool Moves(int axis) const { return axis == 0 ? horizontal : vertical; }
  /// The content as the viewport sees it.
  Rect Seen() const;
  /// How far it would have to go back so that it covers the viewport.
  glm::vec2 Excess() const;
  void MoveBy(glm::vec2 way);
  void Tell();

  bool isDragged_ = false;
  glm::vec2 dragStart_{0}, contentStart_{0};  // of the finger and of the content
  glm::vec2 lastPosition_{0};                 // of the content, a frame ago
  glm::vec2 told_{-1};
};

}  // namespace engine
