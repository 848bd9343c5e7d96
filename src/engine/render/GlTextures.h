#pragma once
#include <epoxy/gl.h>

#include <unordered_map>

#include "engine/render/Texture.h"

namespace engine {

/// The device's copies of textures, and of what cameras have drawn on them.
class GlTextures final : public PixelSource {
 public:
  ~GlTextures() override;
  /// Up to date, and bound to a unit. Null is white.
  void Bind(int unit, const Texture* texture);
  /// A framebuffer with depth that draws on the texture, bound.
  void BindAsTarget(Texture& texture);
  void ReadPixels(const Texture& texture, std::vector<Color32>& pixels) override;
  /// Frees the copies of textures that have ended.
  void Sweep();

 private:
  struct Copy {
    Life life;
    std::uint32_t revision = 0;
    GLuint name = 0, framebuffer = 0, depth = 0;
    int width = 0, height = 0;
    bool smooth = false, repeat = false;
  };
  Copy& CopyOf(const Texture& texture);
  static void Free(const Copy& copy);

  std::unordered_map<std::uint32_t, Copy> copies_;  // by slot
  std::unordered_map<std::uint32_t, Ref<Texture>> drawn_;
  GLuint white_ = 0;
};

}  // namespace engine
