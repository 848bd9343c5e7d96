#pragma once
#include "app/assets/AssetSelector.h"
#include "engine/object/Log.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"

/// Gives parts of some works the material that was chosen for them, if there is one.
inline void SetWorksMaterial(const AssetSelector& selector,
                             std::initializer_list<const engine::SceneObject*> parts) {
  if (!selector.IsValid()) return;
  auto* material = AssetSelector::UseValue<engine::Material>(selector, nullptr);
  if (!material) return engine::LogInfo("Material " + selector.id + " is not there");
  for (const engine::SceneObject* part : parts) {
    if (auto* renderer = part->GetInChildren<engine::MeshRenderer>(true))
      renderer->SetSharedMaterials({engine::Ref(material)});
  }
}
