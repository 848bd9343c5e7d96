#include "app/view/WorldFirstPersonCam.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/vector_relational.hpp>

#include "app/view/FirstPersonInput.h"
#include "app/world/World.h"
#include "app/world/WorldVisual.h"
#include "engine/base/Numbers.h"
#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/time/FrameTime.h"
#include "factory/machines/MachineGround.h"

using glm::vec2;
using glm::vec3;

DESCRIBE(WorldFirstPersonCam) {
  type.Field<&WorldFirstPersonCam::moveRoot>("moveRoot");
  type.Field<&WorldFirstPersonCam::yawRoot>("yawRoot");
  type.Field<&WorldFirstPersonCam::pitchRoot>("pitchRoot");
  type.Field<&WorldFirstPersonCam::cam>("cam");
  type.Field<&WorldFirstPersonCam::moveSpeed>("moveSpeed");
  type.Field<&WorldFirstPersonCam::joystickTurnSpeed>("joystickTurnSpeed");
  type.Field<&WorldFirstPersonCam::dragTurnSpeed>("dragTurnSpeed");
  type.Field<&WorldFirstPersonCam::uprightPitch>("uprightPitch");
  type.Field<&WorldFirstPersonCam::joystickTurn>("joystickTurn");
}

namespace {

constexpr float kSteepest = 89;  // degrees; beyond, the view would turn over

/// 350 degrees are -10.
float Nearest(float degrees) { return std::remainder(degrees, 360.0f); }

template <class Vector> bool IsFinite(const std::optional<Vector>& stored) {
  return stored && !glm::any(glm::isnan(*stored)) && !glm::any(glm::isinf(*stored));
}

}  // namespace

std::optional<engine::Bounds> WorldFirstPersonCam::MoveBounds() const {
  return World() ? std::optional(World()->FirstPersonBounds()) : std::nullopt;
}
vec3 WorldFirstPersonCam::FlatForward() const { return yawRoot->Forward(); }
vec3 WorldFirstPersonCam::FlatRight() const { return yawRoot->Right(); }

void WorldFirstPersonCam::OnWorldInitCompleted() {
  start_ = moveRoot->LocalPosition();
  if (engine::Screen::Current().Aspect() < 1) LookAt(uprightPitch, yawRoot->LocalEuler().y);
  if (const Corvane::Idle::World* world = WorldData()) {
    if (IsFinite(world->FirstPersonPosition)) PlaceAt(*world->FirstPersonPosition);
    if (IsFinite(world->FirstPersonYawPitch)) {
      LookAt(Nearest(world->FirstPersonYawPitch->x), world->FirstPersonYawPitch->y);
    }
  }
  hasChanged_ = false;
}

/// What nobody stops him from entering, or was built where he stood.
bool WorldFirstPersonCam::IsInMachine() const {
  const auto places = World()->Owner().GetAllInChildren<MachineGround>();
  return std::ranges::any_of(places, [this](const MachineGround* place) {
    return place->bounds.Contains(place->Owner().ToLocal(moveRoot->Position()));
  });
}

void WorldFirstPersonCam::OnEnable() {
  if (start_ && IsInMachine()) PlaceAt(*start_);
  FirstPersonInput::OnJoystick().Set<&WorldFirstPersonCam::OnJoystick>(this);
  FirstPersonInput::OnDrag().Set<&WorldFirstPersonCam::OnDrag>(this);
}

void WorldFirstPersonCam::OnDisable() {
  FirstPersonInput::OnJoystick().Remove<&WorldFirstPersonCam::OnJoystick>(this);
  FirstPersonInput::OnDrag().Remove<&WorldFirstPersonCam::OnDrag>(this);
}

void WorldFirstPersonCam::OnJoystick(vec2 stick) {
  const float seconds = engine::Time().delta;
  if (joystickTurn) {
    Turn(vec2(stick.x, 0) * joystickTurnSpeed * seconds);
    stick.x = 0;
  }
  Move(stick * moveSpeed * seconds);
}

void WorldFirstPersonCam::OnDrag(vec2 speed) { Turn(-speed * dragTurnSpeed * engine::Time().delta); }

void WorldFirstPersonCam::Turn(vec2 degrees) {
  LookAt(Nearest(pitchRoot->LocalEuler().x) - degrees.y, yawRoot->LocalEuler().y + degrees.x);
  Remember();
}

void WorldFirstPersonCam::Move(vec2 way) {
  PlaceAt(moveRoot->LocalPosition() + FlatForward() * way.y + FlatRight() * way.x);
  Remember();
}

void WorldFirstPersonCam::PlaceAt(vec3 position) {
  if (const auto area = MoveBounds()) position = glm::clamp(position, area->Min(), area->Max());
  moveRoot->SetLocalPosition(position);
}

void WorldFirstPersonCam::LookAt(float pitch, float yaw) {
  const vec3 up = pitchRoot->LocalEuler(), around = yawRoot->LocalEuler();
  pitchRoot->SetLocalEuler({engine::Clamp(pitch, -kSteepest, kSteepest), up.y, up.z});
  yawRoot->SetLocalEuler({around.x, yaw, around.z});
}

/// At once: the world may be saved for the last time before its picture goes.
void WorldFirstPersonCam::Remember() {
  hasChanged_ = true;
  Corvane::Idle::World* world = WorldData();
  if (!world) return;
  world->FirstPersonPosition = moveRoot->LocalPosition();
  world->FirstPersonYawPitch = vec2(pitchRoot->LocalEuler().x, yawRoot->LocalEuler().y);
}
