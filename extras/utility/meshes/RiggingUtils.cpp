/*
 * Collects for each corner of a mesh which bones pull it and how strongly, and turns that into
 * what a skinned renderer needs. Rig numbers the bones once and uses that one order for the
 * renderer's bones, the indices in the weights and the bind poses; they fit together only while
 * all three come from the same map. The lists of influences are shared pointers, so after Append a
 * change made in place shows in both sets.
 */
#include "utility/meshes/RiggingUtils.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::RiggingUtils {

// ---- influences

void VertexRigData::AddInfluence(int index, Bone bone, float weight) {
  if (weight < 0) return;
  std::shared_ptr<Influences>& influences = data[index];
  if (!influences) influences = std::make_shared<Influences>();
  (*influences)[bone] = weight;
}

void VertexRigData::RemoveInfluence(int index, Bone bone) {
  if (const auto influences = GetInfluences(index)) influences->Remove(bone);
}

float VertexRigData::GetInfluence(int index, Bone bone) const {
  const auto influences = GetInfluences(index);
  const float* weight = influences ? influences->Find(bone) : nullptr;
  // Tells a missing bone from one with weight 0, which AddInfluence does accept.
  return weight ? *weight : -1;
}

std::shared_ptr<Influences> VertexRigData::GetInfluences(int index) const {
  const auto* influences = data.Find(index);
  return influences ? *influences : nullptr;
}

void VertexRigData::NormalizeInfluences(int index) {
  const auto influences = GetInfluences(index);
  if (!influences) return;
  float sum = 0;
  for (const auto& entry : *influences) sum += entry.second;
  // Keeps the division below from dividing by 0. Otherwise weights 1 and 3 become 0.25 and 0.75.
  if (sum == 0) return;
  for (auto& entry : *influences) entry.second /= sum;
}

void VertexRigData::TrimInfluences(int index) {
  const auto influences = GetInfluences(index);
  if (!influences) return;
  std::vector<Influences::Entry> sorted(influences->begin(), influences->end());
  std::stable_sort(sorted.begin(), sorted.end(),
                   [](const auto& a, const auto& b) { return a.second > b.second; });
  // A new list is built instead of changing the old one, so others that share the old one keep it
  // as it was.
  const auto trimmed = std::make_shared<Influences>();
  float sum = 0;
  for (const auto& [bone, weight] : sorted) {
    // Weights 0.5, 0.3 and 0.4 are taken as 0.5, 0.4 and then 0.1, the rest up to 1. A sum below 1
    // isn't raised.
    if (sum >= 1) break;
    (*trimmed)[bone] = std::min(weight, 1 - sum);
    sum += weight;
  }
  data[index] = trimmed;
}

void VertexRigData::Append(const VertexRigData& other) {
  // A corner that both have is replaced as a whole; the two lists aren't merged.
  for (const auto& [index, influences] : other.data) data[index] = influences;
}

VertexRigData::IndexMap VertexRigData::GenerateIndexMap() const {
  IndexMap map;
  for (const auto& entry : data) {
    if (!entry.second) continue;
    for (const auto& influence : *entry.second) {
      const Bone& bone = influence.first;
      // The insertion fails for a bone that is already known, which keeps list and lookup in step:
      // A, B, A gives A at 0 and B at 1.
      if (bone && map.dict.emplace(bone, static_cast<int>(map.array.size())).second)
        map.array.push_back(bone);
    }
  }
  return map;
}

// ---- the mesh

engine::BoneWeight CreateBoneWeight(const Influences& weights,
                                    const std::unordered_map<Bone, int>& indexDict) {
  engine::BoneWeight result;
  int count = 0;
  for (const auto& [bone, weight] : weights) {
    const auto place = indexDict.find(bone);
    if (place == indexDict.end()) continue;
    result.bones[count] = place->second;
    result.weights[count] = weight;
    // There is room for four, taken in list order and not rescaled, so trim first if the heaviest
    // should win.
    if (++count == 4) break;
  }
  return result;
}

void Rig(engine::SkinnedMeshRenderer& renderer, engine::Mesh& mesh, const VertexRigData& data) {
  const VertexRigData::IndexMap map = data.GenerateIndexMap();
  renderer.bones = map.array;
  engine::MeshData& to = mesh.Change();
  // Needs the positions to be in the mesh already. Corners without influences keep an empty
  // weight.
  to.boneWeights.assign(to.positions.size(), {});
  for (std::size_t i = 0; i < to.boneWeights.size(); ++i) {
    if (const auto influences = data.GetInfluences(static_cast<int>(i)))
      to.boneWeights[i] = CreateBoneWeight(*influences, map.dict);
  }
  to.bindPoses.clear();
  for (const Bone& bone : map.array) {
    // Leads from the mesh through the world into the bone as it stands now. While the bone hasn't
    // moved, its own transform cancels this, so the mesh keeps its shape at first.
    to.bindPoses.push_back(bone->WorldToLocal() * renderer.Owner().LocalToWorld());
  }
}

}  // namespace ElbrinExtra::RiggingUtils
