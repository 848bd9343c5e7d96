#include "app/view/WorldCamBillboard.h"

#include "app/world/WorldVisual.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(WorldCamBillboard) { type.Method<&WorldCamBillboard::Rotate>("Rotate"); }

engine::Camera* WorldCamBillboard::Eye() {
  const WorldVisual* world = WorldVisual::Active();
  return world ? world->ActiveCamera() : engine::Camera::Main();
}

void WorldCamBillboard::Rotate() {
  if (const engine::Camera* camera = Eye()) Owner().SetRotation(camera->Owner().Rotation());
}
