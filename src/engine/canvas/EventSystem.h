#pragma once
#include <map>
#include <vector>

#include "engine/canvas/PointerEvents.h"

namespace engine {

struct Finger;

/// Brings fingers and keys to the interface, at the beginning of each frame.
class EventSystem : public Object {
 public:
  static EventSystem& Current();
  EventSystem();

  /// The object to which keys and typed text go; null for none.
  SceneObject* Selected() const { return selected_.Get(); }
  void Select(SceneObject* object) { selected_ = object; }
  /// Whether a finger that went so far, in pixels, drags something. After less it may still tap.
  static bool IsDrag(glm::vec2 way);

 private:
  struct Touch {
    PointerEvent event;
    std::vector<Ref<SceneObject>> entered;  // from the object under the finger upwards
    Ref<SceneObject> clicked;               // whom a click would reach
    Ref<SceneObject> mayDrag;
  };

  void Update();
  void Follow(const Finger& finger);
  void Hover();
  void Enter(Touch& touch, SceneObject* over);
  void Press(Touch& touch);
  void Drag(Touch& touch);
  void Release(Touch& touch);

  std::map<int, Touch> touches_;
  Touch mouse_;  // while it only points
  Ref<SceneObject> selected_;
};

}  // namespace engine
