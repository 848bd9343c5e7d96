#pragma once
#include <map>
#include <vector>

#include "engine/canvas/PointerEvents.h"

namespace engine {

struct Finger;

/// Brings fingers and keys to the interface, at the beginning of each frame. The second of two quick taps
/// does not count for what the first one has brought to that place.
class EventSystem : public Object {
 public:
  static EventSystem& Current();
  EventSystem();

  /// The object to which keys and typed text go; null for none.
  SceneObject* Selected() const { return selected_.Get(); }
  void Select(SceneObject* object) { selected_ = object; }
  /// Whether a finger that went so far, in pixels, drags something. After less it may still tap.
  static bool IsDrag(glm::vec2 way);
  /// For a button that means something else after a tap, as if another one had taken its place.
  void ExchangePressed() { last_.pressed = {}; }

 private:
  struct Touch {
    PointerEvent event;
    std::vector<Ref<SceneObject>> entered;  // from the object under the finger upwards
    Ref<SceneObject> clicked;               // whom a click would reach
    Ref<SceneObject> mayDrag;
    bool isTooLate = false;  // for a tap
  };
  struct Tap {
    glm::vec2 position{0};
    Life pressed;   // of the object, which may be gone by now; none of the world
    float age = 1;  // real seconds since the player could see what came of it
    bool isNew = false;
  };

  void Update();
  void Follow(const Finger& finger);
  void Hover();
  void Enter(Touch& touch, SceneObject* over);
  void Press(Touch& touch);
  void Drag(Touch& touch);
  void Release(Touch& touch);
  /// Whether a finger comes down on what was not there when it set out.
  bool IsTooLate(const PointerEvent& event) const;

  std::map<int, Touch> touches_;
  Tap last_;
  Touch mouse_;  // while it only points
  Ref<SceneObject> selected_;
};

}  // namespace engine
