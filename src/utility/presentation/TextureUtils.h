#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/render/Texture.h"

/// New textures from others.
namespace ElbrinExtra::TextureUtils {

using TexturePtr = std::shared_ptr<engine::Texture>;
/// Makes a texture of some width and height; without one it is a plain new one.
using Creation = std::function<TexturePtr(int width, int height)>;

/// One pixel of nothing, for everybody.
engine::Texture& ClearTexture();

/// Null for none. Only one whose pixels are on the device alone is scaled.
TexturePtr CloneTexture(const engine::Texture* texture, float sizeScale = 1, bool forceReadable = false);
TexturePtr CreateBlurTexture(const engine::Texture* texture, int radius, int iterations, float sizeScale = 1);
/// As small as it can be with all pixels that can be seen; null when there is none.
TexturePtr TrimTexture(const engine::Texture& texture, const Creation& creation = {});
/// Of the same size, with the content larger or smaller around a point, which goes from (0, 0) to (1, 1).
TexturePtr ScaleTextureContent(const engine::Texture& tex, float scale, glm::vec2 normPivot = {0.5f, 0.5f},
                               const engine::Color& defaultColor = {0, 0, 0, 0},
                               const Creation& creation = {});

/// Fills a texture with another one, each pixel with the mean of all that it covers there.
void DrawScaled(const engine::Texture& from, engine::Texture& to);

}  // namespace ElbrinExtra::TextureUtils
