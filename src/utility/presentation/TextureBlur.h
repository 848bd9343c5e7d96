#pragma once
#include <vector>

#include "engine/render/Texture.h"

namespace ElbrinExtra::_TextureBlur {

/// Softens a picture in place, which drags it a little to the right and up.
void FastBlur(engine::Texture& texture, int radius, int iterations);
/// One way through the pixels: along the rows, or along the columns.
void Blur(std::vector<engine::Color32>& pixels, int w, int h, int blurSize, bool horizontal);

}  // namespace ElbrinExtra::_TextureBlur
