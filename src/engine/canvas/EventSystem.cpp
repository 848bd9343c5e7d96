/*
 * Turns the fingers and the mouse of each frame into calls of handlers on scene objects. Update
 * brings the canvases up to date before any hit test, follows each finger, and lets the mouse
 * hover last. A finger keeps one Touch until it goes up; Enter runs first because it sets the
 * object under the finger, which Press and Release read. The last tap outlives its touch, so that
 * the next press can be judged against it.
 */
#include "engine/canvas/EventSystem.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/input/Input.h"
#include "engine/object/Static.h"
#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Runtime.h"
#include "engine/time/FrameTime.h"

namespace engine {

DESCRIBE(PointerEvent) {
  type.Field<&PointerEvent::finger>("finger");
  type.Field<&PointerEvent::position>("position");
  type.Field<&PointerEvent::delta>("delta");
  type.Field<&PointerEvent::start>("start");
}

PointerEvent::operator Value() const {
  Value value;
  detail::kAccess<PointerEvent>.Read(this, value);
  return value;
}

namespace {

// Of the screen's short side.
constexpr float kDragBegins = 14.0f / 1080;  // less is still a tap
constexpr float kSamePlace = 60.0f / 1080;   // for two taps
constexpr float kQuick = 0.3f;               // seconds between them

/// Calls all components of an object that answer in this way.
template <class Handler, void (Handler::*call)(const PointerEvent&)>
void Tell(SceneObject* object, const PointerEvent& event) {
  if (!object || !object->IsActive()) return;
  // Works on a copy and checks each component right before its call, because an earlier handler
  // may remove or disable others.
  const std::vector<Component*> components = object->Components();
  for (Component* component : components) {
    if (!component->IsAlive() || !component->IsActiveAndEnabled()) continue;
    auto* handler = dynamic_cast<Handler*>(component);
    if (!handler) continue;
    detail::Guard("an event of the interface", component, [handler, &event] { (handler->*call)(event); });
  }
}

/// The nearest object from this one up that has somebody who answers.
template <class Handler> SceneObject* Answering(SceneObject* object) {
  for (; object; object = object->Parent()) {
    for (Component* component : object->Components()) {
      if (component->IsActiveAndEnabled() && dynamic_cast<Handler*>(component)) return object;
    }
  }
  return nullptr;
}

/// Whom a finger on this object touches.
SceneObject* Touched(SceneObject* object) {
  // A handler for presses wins even if it sits further up than one for clicks.
  SceneObject* pressed = Answering<IPointerDownHandler>(object);
  return pressed ? pressed : Answering<IPointerClickHandler>(object);
}

SceneObject* ObjectAt(glm::vec2 point) {
  Graphic* graphic = Canvas::HitAt(point);
  return graphic ? &graphic->Owner() : nullptr;
}

/// The length of a way by the short side of the screen.
float PartOfScreen(glm::vec2 way) {
  // By the short side, a drag begins at 14 pixels if that side has 1080, and at about 18.7 if it
  // has 1440.
  const Screen& screen = Screen::Current();
  return glm::length(way) / static_cast<float>(std::min(screen.width, screen.height));
}

}  // namespace

EventSystem& EventSystem::Current() { return Static<EventSystem>(); }

EventSystem::EventSystem() {
  Input::Current();  // it hears of the frame first
  Runtime::Current().Input.Add<&EventSystem::Update>(this);
}

bool EventSystem::IsDrag(glm::vec2 way) { return PartOfScreen(way) >= kDragBegins; }

void EventSystem::Update() {
  Canvas::UpdateAll();
  Input& input = Input::Current();
  // A tap stays at age 0 through the update after its own, since its result could not be seen
  // earlier. Only from the next one on does time count.
  if (!std::exchange(last_.isNew, false)) last_.age += Time().realDelta;
  // Runs over a copy, so that the loop holds even if a handler changes the list of fingers.
  for (const Finger& finger : std::vector<Finger>(input.Fingers())) Follow(finger);
  Hover();
}

void EventSystem::Follow(const Finger& finger) {
  const auto [found, isNew] = touches_.try_emplace(finger.id);
  Touch& touch = found->second;
  // Finger 0 takes over what the mouse had entered, so those objects get no second enter when the
  // button goes down.
  if (isNew && finger.id == 0) touch.entered = std::exchange(mouse_.entered, {});
  SceneObject* over = ObjectAt(finger.position);
  Input::Current().NoteInterface(finger.id, over);
  touch.event.finger = finger.id;
  touch.event.position = finger.position;
  touch.event.delta = finger.Delta();
  touch.event.start = finger.start;
  Enter(touch, over);
  if (finger.phase == FingerPhase::Down) Press(touch);
  // Also runs in the frame in which the finger goes up, so the last bit of movement arrives before
  // the release.
  Drag(touch);
  if (finger.phase != FingerPhase::Up) return;
  Release(touch);
  // Sends the exits that are still due, which must happen before the touch is erased.
  Enter(touch, nullptr);
  touches_.erase(finger.id);
}

/// The mouse points at things before its button is down, and scrolls them.
void EventSystem::Hover() {
  const Input& input = Input::Current();
  const glm::vec2 wheel = input.Wheel();
  if (!input.IsPointing() && wheel == glm::vec2(0)) return;
  // Must come before the position is overwritten. It spans the whole way since the last frame in
  // which the mouse pointed or scrolled.
  mouse_.event.delta = input.Pointer() - mouse_.event.position;
  mouse_.event.position = input.Pointer();
  mouse_.event.scroll = wheel;
  SceneObject* over = ObjectAt(input.Pointer());
  if (input.IsPointing()) Enter(mouse_, over);
  if (wheel != glm::vec2(0)) {
    Tell<IScrollHandler, &IScrollHandler::OnScroll>(Answering<IScrollHandler>(over), mouse_.event);
  }
}

// Compares the chain of parents under the finger with the former one and tells only those that
// differ. Going from one button to another in the same panel sends an exit to the first and an
// enter to the second, while the panel hears nothing. Exits come before enters, and both go from
// the inside outwards.
void EventSystem::Enter(Touch& touch, SceneObject* over) {
  touch.event.over = over;
  // What was entered may be gone by now, and those above it still wait for the exit.
  if (over ? !touch.entered.empty() && touch.entered.front() == over : touch.entered.empty()) return;
  std::vector<Ref<SceneObject>> now;
  for (SceneObject* object = over; object; object = object->Parent()) now.emplace_back(object);
  const std::vector<Ref<SceneObject>> before = std::exchange(touch.entered, now);
  const auto isIn = [](const auto& list, const Ref<SceneObject>& object) {
    return std::find(list.begin(), list.end(), object) != list.end();
  };
  for (const Ref<SceneObject>& object : before) {
    if (object && !isIn(now, object)) {
      Tell<IPointerExitHandler, &IPointerExitHandler::OnPointerExit>(object.Get(), touch.event);
    }
  }
  for (const Ref<SceneObject>& object : now) {
    if (object && !isIn(before, object)) {
      Tell<IPointerEnterHandler, &IPointerEnterHandler::OnPointerEnter>(object.Get(), touch.event);
    }
  }
}

void EventSystem::Press(Touch& touch) {
  SceneObject* over = touch.event.over.Get();
  // Happens before any handler is called, so OnMayDrag or OnPointerDown can select something new.
  if (selected_ && !(over && over->IsChildOf(*selected_))) selected_ = nullptr;
  touch.event.pressed = Touched(over);
  touch.clicked = Answering<IPointerClickHandler>(over);
  touch.mayDrag = Answering<IDragHandler>(over);
  // Told even if the tap turns out to be too late, because such a finger may still drag.
  Tell<IDragHandler, &IDragHandler::OnMayDrag>(touch.mayDrag.Get(), touch.event);
  // Needs the pressed object to be set already, as it is compared with that of the last tap.
  touch.isTooLate = IsTooLate(touch.event);
  if (touch.isTooLate) {
    touch.event.pressed = touch.clicked = nullptr;
    Input::Current().LetOnlyDrag(touch.event.finger);
  }
  Tell<IPointerDownHandler, &IPointerDownHandler::OnPointerDown>(touch.event.pressed.Get(), touch.event);
}

// All four conditions must hold. With a short side of 1080, a press 0.2 seconds later and 30
// pixels away is too late if it meets another object and the old place now has another one too. If
// the old place still has the same object, the finger merely went to a neighbour, and the press
// counts. The first press passes because the age starts at 1.
bool EventSystem::IsTooLate(const PointerEvent& event) const {
  const auto isOther = [this](SceneObject* object) { return Ref(object).GetLife() != last_.pressed; };
  return last_.age < kQuick && PartOfScreen(event.position - last_.position) < kSamePlace &&
         isOther(event.pressed.Get()) && isOther(Touched(ObjectAt(last_.position)));
}

void EventSystem::Drag(Touch& touch) {
  PointerEvent& event = touch.event;
  if (!event.isDragging) {
    // Measures the whole way from the start, so a slow finger begins to drag as well.
    if (!touch.mayDrag || !IsDrag(event.position - event.start)) return;
    event.isDragging = true;
    event.dragged = touch.mayDrag;
    Tell<IBeginDragHandler, &IBeginDragHandler::OnBeginDrag>(event.dragged.Get(), event);
    if (event.pressed != event.dragged) {  // a list that begins to scroll takes the finger from its buttons
      Tell<IPointerUpHandler, &IPointerUpHandler::OnPointerUp>(event.pressed.Get(), event);
      event.pressed = nullptr;
      touch.clicked = nullptr;
    }
  }
  // Also runs in the frame in which the drag begins, so the movement of that frame is not lost.
  if (event.delta != glm::vec2(0)) Tell<IDragHandler, &IDragHandler::OnDrag>(event.dragged.Get(), event);
}

void EventSystem::Release(Touch& touch) {
  PointerEvent& event = touch.event;
  // Stored before the handlers run, because they may destroy the pressed object or call
  // ExchangePressed, which must meet this tap and not the one before. A drag or a tap that came
  // too late leaves the former tap in place.
  if (!touch.isTooLate && !IsDrag(event.position - event.start)) {
    last_ = {event.position, event.pressed.GetLife(), 0, /*isNew=*/true};
  }
  Tell<IPointerUpHandler, &IPointerUpHandler::OnPointerUp>(event.pressed.Get(), event);
  SceneObject* clicked = Answering<IPointerClickHandler>(event.over.Get());
  // The finger may slide between children of one button: what counts is that the nearest handler
  // of clicks is the same as at the press.
  if (clicked && touch.clicked == clicked) {
    Tell<IPointerClickHandler, &IPointerClickHandler::OnPointerClick>(clicked, event);
  }
  if (!event.isDragging) return;
  // The target hears of the drop before the dragged object hears that its drag has ended.
  Tell<IDropHandler, &IDropHandler::OnDrop>(Answering<IDropHandler>(event.over.Get()), event);
  Tell<IEndDragHandler, &IEndDragHandler::OnEndDrag>(event.dragged.Get(), event);
}

}  // namespace engine
