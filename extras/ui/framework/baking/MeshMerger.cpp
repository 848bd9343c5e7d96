#include "ui/framework/baking/MeshMerger.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/Tag.h"
#include "utility/core/OrderedMap.h"
#include "utility/meshes/CombineMeshes.h"

using engine::MeshRenderer;
using engine::SceneObject;

namespace Corvane {

DESCRIBE(MeshMerger) {
  type.Field<&MeshMerger::includeInactive>("includeInactive");
  type.Field<&MeshMerger::excludes>("excludes");
  type.Field<&MeshMerger::combinedMesh>("combinedMesh").Runtime();
  type.Method<&MeshMerger::All>("All");
  type.Method<&MeshMerger::AutoExclude>("AutoExclude");
  type.Method<&MeshMerger::Merge>("Merge");
  type.Method<&MeshMerger::NullifyOldMeshes>("NullifyOldMeshes");
}

std::vector<MeshRenderer*> MeshMerger::Parts(bool shown) const {
  std::vector<MeshRenderer*> parts = Owner().GetAllInChildren<MeshRenderer>(includeInactive);
  std::erase_if(parts, [&](MeshRenderer* part) {
    return part->Enabled() != shown || !part->SharedMesh() || part->Owner().Get<Tag>() ||
           dynamic_cast<engine::SkinnedMeshRenderer*>(part) ||
           std::find(excludes.begin(), excludes.end(), engine::Ref(part)) != excludes.end();
  });
  return parts;
}

void MeshMerger::All() {
  AutoExclude();
  Merge();
}

void MeshMerger::AutoExclude() {
  OrderedMap<engine::Ref<engine::Material>, std::vector<engine::Ref<MeshRenderer>>> groups;
  for (MeshRenderer* part : Owner().GetAllInChildren<MeshRenderer>(includeInactive)) {
    if (!dynamic_cast<engine::SkinnedMeshRenderer*>(part)) groups[part->SharedMaterial()].emplace_back(part);
  }
  if (groups.size() < 2) return;
  excludes = std::min_element(groups.begin(), groups.end(), [](const auto& a, const auto& b) {
               return a.second.size() < b.second.size();
             })->second;
}

void MeshMerger::Merge() {
  const std::vector<MeshRenderer*> parts = Targets();
  if (parts.empty()) return;
  // It stands upright in the world, and keeps that pose below this object.
  SceneObject* merged = engine::Spawn("combined-mesh", *Owner().GetScene());
  merged->SetPosition(Owner().Position());
  merged->SetParent(&Owner());
  merged->Add<Tag>();

  const glm::mat4 toMerged = merged->WorldToLocal();
  std::vector<ElbrinExtra::Meshes::CombineEntry> entries;
  for (MeshRenderer* part : parts) {
    entries.push_back({part->SharedMesh(), toMerged * part->Owner().LocalToWorld()});
    part->SetEnabled(false);
  }
  auto* renderer = merged->Add<MeshRenderer>();
  renderer->SetSharedMaterial(parts[0]->SharedMaterial());
  renderer->SetCastsShadows(false);
  renderer->SetReceivesShadows(false);
  combinedMesh = &renderer->OwnMesh();
  combinedMesh->SetName(Owner().Name() + "-combined-mesh");
  combinedMesh->Change() = CombineMeshes(entries);
}

void MeshMerger::NullifyOldMeshes() {
  for (MeshRenderer* part : Parts(false)) part->SetSharedMesh(nullptr);
}

}  // namespace Corvane
