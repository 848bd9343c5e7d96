#include "app/view/WorldCamMover.h"

#include "app/view/WorldCam.h"
#include "app/world/WorldVisual.h"
#include "engine/reflect/Describe.h"

DESCRIBE(WorldCamMover) {
  type.Field<&WorldCamMover::zoom>("zoom");
  type.Field<&WorldCamMover::orthoSize>("orthoSize");
  type.Field<&WorldCamMover::moveOnce>("moveOnce");
  type.Method<&WorldCamMover::MoveHere>("MoveHere");
  type.Method<&WorldCamMover::Release>("Release");
  type.Method<&WorldCamMover::Toggle>("Toggle");
}

void WorldCamMover::MoveHere() {
  if (!moveOnce) forcing_ = true;
  Move();
}

void WorldCamMover::OnFrame() {
  if (forcing_) Move();
}

void WorldCamMover::Move() {
  WorldCam* camera = World() ? World()->Cam() : nullptr;
  if (!camera) return;
  camera->MoveTo(Owner().Position());
  if (zoom) camera->ZoomTo(orthoSize);
}
