#include "outdoor/Wall.h"

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "engine/render/MeshRenderer.h"

using engine::SceneObject;

DESCRIBE(Wall) {
  type.Field<&Wall::key>("key");
  type.Field<&Wall::wallSelector>("wallSelector");
}

void Wall::UpdateVisual() {
  const auto* model = AssetSelector::UseValue<SceneObject>(wallSelector, nullptr);
  const auto* renderer = Owner().GetInChildren<engine::MeshRenderer>();
  if (!model || !renderer || &renderer->Owner() == &Owner()) return;
  SceneObject& old = renderer->Owner();
  SceneObject& wall = *engine::Instantiate(*model, &Owner());
  wall.SetPose(old.Position(), old.Rotation());
  wall.SetLocalScale(old.LocalScale());
  engine::Destroy(&old);
}
