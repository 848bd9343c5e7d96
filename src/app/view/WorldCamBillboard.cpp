#include "app/view/WorldCamBillboard.h"

#include "app/world/WorldVisual.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"

DESCRIBE(WorldCamBillboard) { type.Method<&WorldCamBillboard::Rotate>("Rotate"); }

void WorldCamBillboard::Rotate() {
  const WorldVisual* world = WorldVisual::Active();
  const engine::Camera* camera = world ? world->ActiveCamera() : engine::Camera::Main();
  if (camera) Owner().SetRotation(camera->Owner().Rotation());
}
