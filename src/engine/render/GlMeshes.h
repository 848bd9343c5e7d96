#pragma once
#include <epoxy/gl.h>

#include <unordered_map>
#include <vector>

#include "engine/render/Mesh.h"

namespace engine {

/// The device's copies of meshes.
class GlMeshes {
 public:
  struct Range {
    GLsizei count;
    const void* first;
  };
  struct Copy {
    Life life;
    std::uint32_t revision = 0;
    GLuint layout = 0, vertices = 0, indices = 0;
    std::vector<Range> subMeshes;
  };

  ~GlMeshes();
  /// Up to date, and bound together with the layout of its corners.
  const Copy& Bind(const Mesh& mesh);
  /// Frees the copies of meshes that have ended.
  void Sweep();

 private:
  static void Free(const Copy& copy);
  std::unordered_map<std::uint32_t, Copy> copies_;  // by slot
};

}  // namespace engine
