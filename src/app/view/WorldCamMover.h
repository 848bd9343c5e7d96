#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"

/// Draws the world's camera to the place where it stands.
class WorldCamMover : public WorldSub {
  DESCRIBED(WorldCamMover, engine::Component)

 public:
  bool zoom = false;
  float orthoSize = 30;
  bool moveOnce = false;  // it does not hold the camera there until it is released

  void MoveHere();
  void Release() { forcing_ = false; }
  void Toggle(bool on) { on ? MoveHere() : Release(); }

  void OnFrame() override;

 private:
  void Move();
  bool forcing_ = false;
};
