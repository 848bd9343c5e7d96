#include "app/view/InputController.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/EventSystem.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

using engine::Finger;
using engine::Input;

DESCRIBE(InputController) {}

namespace {

constexpr float kTap = 0.5f;           // seconds that a tap may take: some fingers are slow
constexpr float kQuick = 0.25f;        // and a sweep
constexpr float kQuickSwipe = 0.125f;  // one that the world itself hears of
constexpr float kWheelStep = 1.3f;

struct FingerEvents {
  InputController::FingerEvent finger, up, down, swipe, tap;
  engine::Event<float> pinch;
};
FingerEvents& AllFingerEvents() { return engine::Static<FingerEvents>(); }

GameFinger Judge(const Finger& finger) {
  GameFinger judged{finger};
  judged.isSwiping = !finger.IsDown() && !finger.onlyDrags && finger.age <= kQuick &&
                     engine::EventSystem::IsDrag(judged.SwipeDelta());
  return judged;
}

}  // namespace

InputController::FingerEvent& InputController::OnGameFinger() { return AllFingerEvents().finger; }
InputController::FingerEvent& InputController::OnGameFingerUp() { return AllFingerEvents().up; }
InputController::FingerEvent& InputController::OnGameFingerDown() { return AllFingerEvents().down; }
InputController::FingerEvent& InputController::OnGameFingerSwipe() { return AllFingerEvents().swipe; }
InputController::FingerEvent& InputController::OnGameFingerTap() { return AllFingerEvents().tap; }
engine::Event<float>& InputController::OnGameFingerPinch() { return AllFingerEvents().pinch; }

bool InputController::IsMultiTouching() { return Input::Current().Fingers().size() > 1; }

void InputController::ReleaseGameFinger() {
  if (const auto finger = std::exchange(current_, std::nullopt)) OnGameFingerUp()(*finger);
}

void InputController::Register(bool listens) {
  listens_ = listens;
  if (!listens) current_.reset();
}

void InputController::OnFrame() {
  if (!listens_) return;
  const std::vector<Finger> fingers = Input::Current().Fingers();
  const auto isHere = [&](const Finger& finger) { return current_ && finger.id == current_->id; };
  if (std::none_of(fingers.begin(), fingers.end(), isHere)) current_.reset();
  for (const Finger& finger : fingers) {
    if (!finger.beganOverInterface && !IsMultiTouching()) Follow(Judge(finger));
  }
  Pinch();
}

void InputController::Follow(const GameFinger& finger) {
  if (current_ && current_->id != finger.id) return;
  current_ = finger;
  if (finger.phase == engine::FingerPhase::Down) OnGameFingerDown()(finger);
  OnGameFinger()(finger);
  if (finger.IsDown()) return;
  if (finger.isSwiping && finger.age <= kQuickSwipe) OnGameFingerSwipe()(finger);
  const float quick = std::max(kTap, 2 * engine::Time().realDelta);  // slow pictures tell no shorter time
  const bool hasMoved = engine::EventSystem::IsDrag(finger.SwipeDelta());
  if (finger.age <= quick && !hasMoved && !finger.onlyDrags) OnGameFingerTap()(finger);
  ReleaseGameFinger();
}

void InputController::Pinch() {
  const Input& input = Input::Current();
  const std::vector<Finger>& fingers = input.Fingers();
  if (std::any_of(fingers.begin(), fingers.end(), [](const Finger& f) { return f.beganOverInterface; })) {
    return;
  }
  float scale = 1;
  if (input.Wheel().y != 0 && !engine::Canvas::HitAt(input.Pointer())) {
    scale = std::pow(kWheelStep, input.Wheel().y);
  }
  if (fingers.size() > 1) {
    const float before = glm::distance(fingers[0].before, fingers[1].before);
    const float now = glm::distance(fingers[0].position, fingers[1].position);
    if (before > 0 && now > 0) scale *= now / before;
  }
  if (scale != 1) OnGameFingerPinch()(scale);
}
