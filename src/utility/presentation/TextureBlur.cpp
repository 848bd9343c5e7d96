#include "utility/presentation/TextureBlur.h"

#include <algorithm>

using engine::Color;

namespace ElbrinExtra::_TextureBlur {

void FastBlur(engine::Texture& texture, int radius, int iterations) {
  std::vector<engine::Color32>& pixels = texture.Change();
  for (int i = 0; i < iterations; ++i) {
    for (const bool horizontal : {true, false})
      Blur(pixels, texture.Width(), texture.Height(), radius, horizontal);
  }
}

void Blur(std::vector<engine::Color32>& pixels, int w, int h, int blurSize, bool horizontal) {
  if (blurSize <= 0) return;
  const int lines = horizontal ? h : w, length = horizontal ? w : h;
  const int step = horizontal ? 1 : w, nextLine = horizontal ? w : 1;
  for (int line = 0; line < lines; ++line) {
    const auto at = [&](int i) -> engine::Color32& {
      return pixels[static_cast<std::size_t>(line * nextLine + i * step)];
    };
    for (int x = 0; x < length; ++x) {
      Color sum{0, 0, 0, 0};
      float count = 0;
      const auto add = [&](int i) {
        const Color c = at(i);
        sum = {sum.r + c.r, sum.g + c.g, sum.b + c.b, sum.a + c.a};
        ++count;
      };
      const int end = std::min(x + blurSize, length);
      for (int i = x; i < end; ++i) add(i);
      for (int i = x; i > std::max(x - blurSize, 0); --i) add(i);
      const engine::Color32 mean =
          engine::ToColor32({sum.r / count, sum.g / count, sum.b / count, sum.a / count});
      for (int i = x; i < end; ++i) at(i) = mean;
    }
  }
}

}  // namespace ElbrinExtra::_TextureBlur
