/*
 * Makes new textures by copying, resizing, trimming or zooming the pixels of others, which are
 * left as they are. Resizing runs through DrawScaled: CoversOf works out which source pixels each
 * target pixel covers, once for columns and once for rows, SqueezeRows applies the columns, and
 * DrawScaled then applies the rows. Pixels lie row after row, so a pixel is found at x + y *
 * width.
 */
#include "utility/presentation/TextureUtils.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/vec4.hpp>

#include "engine/base/Numbers.h"
#include "engine/object/Static.h"
#include "utility/presentation/TextureBlur.h"

using namespace engine;

namespace ElbrinExtra::TextureUtils {
namespace {

// A given `creation` has to return a texture of just the size asked for, since the callers fill it
// without checking for null or for its size.
TexturePtr Create(const Creation& creation, int width, int height) {
  return creation ? creation(width, height) : Make<Texture>(width, height);
}

/// Which pixels of a line one pixel of a longer or shorter line covers, and how much of each.
struct Cover {
  // The weights belong to the pixels from `first` onwards, without gaps.
  int first = 0;
  std::vector<float> weights;
};
// Shrinking 4 pixels to 2 gives a ratio of 2, so target 0 covers 0 to 2 with weights 0.5 and 0.5.
// Growing 2 to 4 keeps the span one source pixel wide, which blends neighbours: target 1 has its
// middle at 0.75, covers 0.25 to 1.25, and gets weights 0.75 and 0.25.
std::vector<Cover> CoversOf(int from, int to) {
  const float ratio = static_cast<float>(from) / static_cast<float>(to), half = std::max(ratio, 1.0f) / 2;
  std::vector<Cover> covers(static_cast<std::size_t>(to));
  for (int i = 0; i < to; ++i) {
    Cover& cover = covers[static_cast<std::size_t>(i)];
    const float middle = (static_cast<float>(i) + 0.5f) * ratio;
    // The span is cut at both ends of the line, and the weights are divided by what remains, so
    // they still add up to 1 at the edges.
    const float low = std::max(middle - half, 0.0f), high = std::min(middle + half, static_cast<float>(from));
    cover.first = static_cast<int>(low);
    for (int k = cover.first; k < from && static_cast<float>(k) < high; ++k) {
      const auto at = static_cast<float>(k);
      cover.weights.push_back((std::min(high, at + 1) - std::max(low, at)) / (high - low));
    }
  }
  return covers;
}

/// Its rows, each as long as there are columns. What can be seen less counts less.
std::vector<glm::vec4> SqueezeRows(const Texture& texture, const std::vector<Cover>& columns) {
  std::vector<glm::vec4> squeezed;
  squeezed.reserve(static_cast<std::size_t>(texture.Height()) * columns.size());
  const Color32* row = texture.Pixels().data();
  for (int y = 0; y < texture.Height(); ++y, row += texture.Width()) {
    for (const Cover& cover : columns) {
      glm::vec4 sum(0);
      for (std::size_t k = 0; k < cover.weights.size(); ++k) {
        const Color32 c = row[static_cast<std::size_t>(cover.first) + k];
        const float a = c.a;
        // Colour is multiplied by alpha before it is summed, so that the hidden colour of a clear
        // pixel does not bleed into its neighbours. DrawScaled divides it out again.
        sum += glm::vec4(c.r * a, c.g * a, c.b * a, a) * cover.weights[k];
      }
      squeezed.push_back(sum);
    }
  }
  return squeezed;
}

}  // namespace

Texture& ClearTexture() {
  struct Clear : Texture {
    // Static<Clear>() passes no size, so the local type supplies it.
    Clear() : Texture(1, 1) {}
  };
  return Static<Clear>();
}

TexturePtr CloneTexture(const Texture* texture, float sizeScale, bool forceReadable) {
  if (!texture) return nullptr;
  const bool isWhole = texture->IsReadable() || (sizeScale == 1 && !forceReadable);
  // Rounds down but keeps at least one pixel: at a scale of 0.5, 5 becomes 2 and 1 stays 1.
  const auto side = [&](int pixels) {
    return isWhole ? pixels : std::max(1, ToInt(std::floor(static_cast<float>(pixels) * sizeScale)));
  };
  auto copy = Make<Texture>(side(texture->Width()), side(texture->Height()));
  // DrawScaled writes pixels alone, so these settings are carried over by hand.
  copy->smooth = texture->smooth;
  copy->repeat = texture->repeat;
  DrawScaled(*texture, *copy);
  return copy;
}

TexturePtr CreateBlurTexture(const Texture* texture, int radius, int iterations, float sizeScale) {
  auto copy = CloneTexture(texture, sizeScale, false);
  if (copy) _TextureBlur::FastBlur(*copy, radius, iterations);
  return copy;
}

TexturePtr TrimTexture(const Texture& texture, const Creation& creation) {
  const std::vector<Color32>& pixels = texture.Pixels();
  // The box begins inside out, so the first visible pixel sets both corners. `high` lies one past
  // the last pixel: visible pixels at (2, 3) and (4, 3) give (2, 3) to (5, 4), a part of 3 by 1.
  glm::ivec2 low(texture.Width(), texture.Height()), high(0);
  for (int y = 0, i = 0; y < texture.Height(); ++y) {
    for (int x = 0; x < texture.Width(); ++x, ++i) {
      if (pixels[static_cast<std::size_t>(i)].a == 0) continue;
      low = glm::min(low, glm::ivec2(x, y));
      high = glm::max(high, glm::ivec2(x + 1, y + 1));
    }
  }
  // Still inside out means that no pixel had any alpha.
  if (low.x >= high.x) return nullptr;
  auto part = Create(creation, high.x - low.x, high.y - low.y);
  auto to = part->Change().begin();
  for (int y = low.y; y < high.y; ++y) {
    const auto row = pixels.begin() + y * texture.Width();
    to = std::copy(row + low.x, row + high.x, to);
  }
  return part;
}

TexturePtr ScaleTextureContent(const Texture& tex, float scale, glm::vec2 normPivot,
                               const Color& defaultColor, const Creation& creation) {
  const int width = tex.Width(), height = tex.Height();
  const glm::vec2 pivot = normPivot * glm::vec2(width, height);
  const std::vector<Color32>& from = tex.Pixels();
  auto scaled = Create(creation, width, height);
  auto to = scaled->Change().begin();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Goes backwards from the target to its source, so no target pixel is left unfilled. With
      // the pivot at 50 and a scale of 2, x = 70 reads from 60; with a scale of 0.5, x = 10 reads
      // from -30, which is outside and takes the default colour. The scale must not be 0.
      const glm::vec2 place = pivot + (glm::vec2(x, y) - pivot) / scale;
      const int u = ToInt(place.x), v = ToInt(place.y);
      const bool isInside = u >= 0 && v >= 0 && u < width && v < height;
      *to++ = isInside ? from[static_cast<std::size_t>(u + v * width)] : ToColor32(defaultColor);
    }
  }
  return scaled;
}

void DrawScaled(const Texture& from, Texture& to) {
  std::vector<Color32>& drawn = to.Change();
  // Equal sizes are copied exactly, which also keeps the colour of wholly clear pixels; the way
  // below turns that to black.
  if (from.Width() == to.Width() && from.Height() == to.Height()) {
    drawn = from.Pixels();
    return;
  }
  const std::vector<Cover> columns = CoversOf(from.Width(), to.Width());
  const std::vector<Cover> rows = CoversOf(from.Height(), to.Height());
  const std::vector<glm::vec4> squeezed = SqueezeRows(from, columns);
  auto out = drawn.begin();
  for (const Cover& cover : rows) {
    for (std::size_t x = 0; x < columns.size(); ++x) {
      glm::vec4 sum(0);
      for (std::size_t k = 0; k < cover.weights.size(); ++k)
        sum += squeezed[(static_cast<std::size_t>(cover.first) + k) * columns.size() + x] * cover.weights[k];
      // Half opaque red and half clear sum to an alpha of 127.5, and the division brings red back
      // to 255: half as visible, but not darker. An alpha of 0 would divide by 0.
      const glm::vec3 color = sum.a > 0 ? glm::vec3(sum) / sum.a : glm::vec3(0);
      *out++ = ToColor32({color.r / 255, color.g / 255, color.b / 255, sum.a / 255});
    }
  }
}

}  // namespace ElbrinExtra::TextureUtils
