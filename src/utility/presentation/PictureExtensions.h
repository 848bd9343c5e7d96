#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"

// What cameras, sprites and textures lack.

namespace ElbrinExtra {
namespace ObjectExtensions {

/// The sprite's place in its texture, in parts of that.
engine::Rect LocalTextureRect(const engine::Sprite& sprite);
/// In units.
glm::vec2 ObjectSize(const engine::Sprite& sprite);
void SetAlpha(engine::SpriteRenderer& renderer, float a);

/// The corners of what the camera sees at some distance, from the lower left one upward, then around.
std::array<glm::vec3, 4> GetWorldCorners(const engine::Camera& camera, float distance);
/// One picture of what the camera sees now, as large as its part of the screen.
std::shared_ptr<engine::Texture> RenderToTexture2D(engine::Camera& camera);

}  // namespace ObjectExtensions

namespace ObjectUtils {

std::vector<engine::Color> GetTexturePixelsSafe(const engine::Texture& texture);

}  // namespace ObjectUtils
}  // namespace ElbrinExtra
