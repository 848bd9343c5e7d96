#pragma once
#include <array>

namespace ElbrinExtra {

/// The channels of a mesh, as flags.
enum class MeshProp {
  Verts = 1,
  Norms = 2,
  Tris = 4,
  Colors = 8,
  Tangents = 16,
  UV1s = 32,
  UV2s = 64,
  UV3s = 128,
  UV4s = 256,
  UV5s = 512,
  UV6s = 1024,
  UV7s = 2048,
  UV8s = 4096
};

constexpr MeshProp operator|(MeshProp a, MeshProp b) {
  return static_cast<MeshProp>(static_cast<int>(a) | static_cast<int>(b));
}

namespace MeshPropExt {

inline constexpr std::array AllProps{MeshProp::Verts,    MeshProp::Norms, MeshProp::Tris, MeshProp::Colors,
                                     MeshProp::Tangents, MeshProp::UV1s,  MeshProp::UV2s, MeshProp::UV3s,
                                     MeshProp::UV4s,     MeshProp::UV5s,  MeshProp::UV6s, MeshProp::UV7s,
                                     MeshProp::UV8s};

/// Whether they share a channel.
constexpr bool Contains(MeshProp prop, MeshProp prop2) {
  return (static_cast<int>(prop) & static_cast<int>(prop2)) != 0;
}

}  // namespace MeshPropExt
}  // namespace ElbrinExtra
