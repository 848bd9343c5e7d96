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
  /// Equal corners stand there once.
  struct Body {
    GLuint layout = 0, vertices = 0, indices = 0;
    std::vector<Range> subMeshes;
  };
  enum class Use : std::uint8_t { Surface, Shadow };

  ~GlMeshes();
  /// Up to date, and bound together with the layout of its corners. A shadow needs only where they are.
  const Body& Bind(const Mesh& mesh, Use use);
  /// Frees the copies of meshes that have ended.
  void Sweep();

 private:
  struct Copy {
    Life life;
    std::uint32_t revision = 0;
    Body bodies[2];
  };
  static void Free(const Copy& copy);
  std::unordered_map<std::uint32_t, Copy> copies_;  // by slot
};

}  // namespace engine
