#pragma once
#include <glm/vec2.hpp>

#include "engine/object/Object.h"
#include "engine/reflect/Value.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// What a finger does to the interface. All points are pixels of the screen from the lower left corner.
struct PointerEvent {
  DESCRIBED(PointerEvent)
  int finger = 0;
  glm::vec2 position{0}, delta{0}, start{0};
  glm::vec2 scroll{0};  // steps of the wheel
  bool isDragging = false;
  Ref<SceneObject> over;     // what is under the finger
  Ref<SceneObject> pressed;  // what answered when it touched down
  Ref<SceneObject> dragged;

  operator Value() const;  // NOLINT
};

// Any component may answer. The object under the finger is asked first, then those above it, until one has a
// component that does; Enter and Exit go to all of them.

struct IPointerEnterHandler {
  virtual ~IPointerEnterHandler() = default;
  virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
struct IPointerExitHandler {
  virtual ~IPointerExitHandler() = default;
  virtual void OnPointerExit(const PointerEvent& event) = 0;
};
struct IPointerDownHandler {
  virtual ~IPointerDownHandler() = default;
  virtual void OnPointerDown(const PointerEvent& event) = 0;
};
/// Comes to whoever got the down, wherever the finger is by then.
struct IPointerUpHandler {
  virtual ~IPointerUpHandler() = default;
  virtual void OnPointerUp(const PointerEvent& event) = 0;
};
/// Down and up on the same object, without a drag of something else between.
struct IPointerClickHandler {
  virtual ~IPointerClickHandler() = default;
  virtual void OnPointerClick(const PointerEvent& event) = 0;
};
struct IBeginDragHandler {
  virtual ~IBeginDragHandler() = default;
  virtual void OnBeginDrag(const PointerEvent& event) = 0;
};
/// Who answers this is what the finger drags.
struct IDragHandler {
  virtual ~IDragHandler() = default;
  /// A finger has touched it, or something on it, and may drag it next.
  virtual void OnMayDrag(const PointerEvent& /*event*/) {}
  virtual void OnDrag(const PointerEvent& event) = 0;
};
struct IEndDragHandler {
  virtual ~IEndDragHandler() = default;
  virtual void OnEndDrag(const PointerEvent& event) = 0;
};
/// Something dragged was let go over it.
struct IDropHandler {
  virtual ~IDropHandler() = default;
  virtual void OnDrop(const PointerEvent& event) = 0;
};
struct IScrollHandler {
  virtual ~IScrollHandler() = default;
  virtual void OnScroll(const PointerEvent& event) = 0;
};

}  // namespace engine
