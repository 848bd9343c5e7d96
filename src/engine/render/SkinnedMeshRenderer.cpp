/*
 * Bends a mesh on the CPU and shows the result in place of the shared one. Pose makes one matrix
 * for each bone, BakeTo blends these for each vertex, and Posed keeps the baked mesh until the
 * shared mesh, its revision or the pose differs. Bounds, preparation and drawing go through Posed,
 * so they agree on the same bent mesh.
 */
#include "engine/render/SkinnedMeshRenderer.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(SkinnedMeshRenderer) { type.Field<&SkinnedMeshRenderer::bones>("bones"); }

/// For each bone, the way from the mesh as it was made to where it stands now, seen from this object.
std::vector<glm::mat4> SkinnedMeshRenderer::Pose() const {
  std::vector<glm::mat4> pose;
  const Mesh* mesh = SharedMesh();
  if (!mesh) return pose;
  const std::vector<glm::mat4>& bind = mesh->Data().bindPoses;
  const glm::mat4 toHere = Owner().WorldToLocal();
  // The shorter list sets the length, so a vertex may name a bone beyond the pose; BakeTo skips
  // such a bone.
  for (std::size_t i = 0; i < bones.size() && i < bind.size(); ++i) {
    // A missing bone gets the identity, which leaves its share of a vertex where the mesh was
    // made.
    pose.push_back(bones[i] ? toHere * bones[i]->LocalToWorld() * bind[i] : glm::mat4(1));
  }
  return pose;
}

void SkinnedMeshRenderer::BakeTo(Mesh& posed) const {
  const Mesh* mesh = SharedMesh();
  if (!mesh) return;
  const std::vector<glm::mat4> pose = Pose();
  MeshData& to = posed.Change();
  // Starts again from the unbent mesh; otherwise each bake would bend the last result further.
  to = mesh->Data();
  for (std::size_t i = 0; i < to.boneWeights.size() && i < to.positions.size(); ++i) {
    glm::mat4 way(0);
    float sum = 0;
    for (int k = 0; k < 4; ++k) {
      const float weight = to.boneWeights[i].weights[k];
      const auto bone = static_cast<std::size_t>(to.boneWeights[i].bones[k]);
      if (weight <= 0 || bone >= pose.size()) continue;
      way += pose[bone] * weight;
      sum += weight;
    }
    if (sum <= 0) continue;  // no bone holds it
    // Skipped bones leave a sum below one: weights of 0.5 and 0.3 are divided by 0.8, so the
    // vertex is not drawn towards the origin.
    way /= sum;
    to.positions[i] = glm::vec3(way * glm::vec4(to.positions[i], 1));
    if (i < to.normals.size()) {
      const glm::vec3 normal = glm::mat3(way) * to.normals[i];
      const float length = glm::length(normal);
      to.normals[i] = length > 0 ? normal / length : normal;
    }
  }
}

const Mesh* SkinnedMeshRenderer::Posed() const {
  const Mesh* mesh = SharedMesh();
  if (!mesh) return nullptr;
  std::vector<glm::mat4> pose = Pose();
  if (posed_ && mesh_ == mesh->GetLife() && revision_ == mesh->Revision() && pose == pose_)
    return posed_.get();
  if (!posed_) posed_ = Make<Mesh>();
  BakeTo(*posed_);
  pose_ = std::move(pose);
  mesh_ = mesh->GetLife();
  revision_ = mesh->Revision();
  return posed_.get();
}

/// The world notices by itself that the bent mesh has changed.
void SkinnedMeshRenderer::Prepare() { Posed(); }

Bounds SkinnedMeshRenderer::LocalBounds() const {
  const Mesh* posed = Posed();
  return posed ? posed->GetBounds() : Bounds();
}

void SkinnedMeshRenderer::Collect(std::vector<Part>& parts) const {
  MeshRenderer::Collect(parts);
  for (Part& part : parts) part.mesh = Posed();
}

}  // namespace engine
