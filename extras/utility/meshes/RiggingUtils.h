#pragma once
#include <memory>
#include <unordered_map>

#include "engine/render/SkinnedMeshRenderer.h"
#include "utility/core/OrderedMap.h"

/// Lets bones bend a mesh.
namespace ElbrinExtra::RiggingUtils {

using Bone = engine::Ref<engine::SceneObject>;
using Influences = OrderedMap<Bone, float>;

/// Which bones move which corner of a mesh, and how much.
struct VertexRigData {
  OrderedMap<int, std::shared_ptr<Influences>> data;

  /// Takes the place of an earlier one. A weight below 0 is ignored.
  void AddInfluence(int index, Bone bone, float weight);
  void RemoveInfluence(int index, Bone bone);
  void ClearInfluence(int index) { data.Remove(index); }
  /// -1 where there is none.
  float GetInfluence(int index, Bone bone) const;
  std::shared_ptr<Influences> GetInfluences(int index) const;

  /// The weights of the corner sum up to 1, unless all of them are 0.
  void NormalizeInfluences(int index);
  /// The heaviest bones come first, and those beyond a sum of 1 go.
  void TrimInfluences(int index);
  /// Takes over the corners of another one, which shares them from then on.
  void Append(const VertexRigData& other);

  struct IndexMap {
    std::vector<Bone> array;
    std::unordered_map<Bone, int> dict;  // where each stands in `array`
  };
  IndexMap GenerateIndexMap() const;
};

/// The first four bones that have a place.
engine::BoneWeight CreateBoneWeight(const Influences& weights,
                                    const std::unordered_map<Bone, int>& indexDict);

/// From now on the mesh bends with the bones, from how they stand now.
void Rig(engine::SkinnedMeshRenderer& renderer, engine::Mesh& mesh, const VertexRigData& data);

}  // namespace ElbrinExtra::RiggingUtils
