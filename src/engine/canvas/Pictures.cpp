/*
 * Makes pictures of letters and of sprite drawings once and finds them again by key. Letters and
 * icons lie in an atlas each but share one table of places, so when either atlas is full both are
 * emptied together with the table. Large drawings get textures of their own, which FreeUnseen
 * drops some time after their last use.
 */
#include "engine/canvas/Pictures.h"

#include <cmath>

#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/render/ScalableImage.h"
#include "engine/render/Sprite.h"
#include "engine/time/FrameTime.h"

namespace engine {

namespace {
constexpr double kUnseen = 60;  // seconds
}

Pictures& Pictures::Current() { return Static<Pictures>(); }

std::size_t Pictures::KeyHash::operator()(const Key& key) const {
  std::uint64_t hash = key.whose;
  for (const std::uint64_t x : {std::uint64_t{key.number}, std::uint64_t{key.size}, key.style}) {
    hash = (hash ^ x) * 0x9e3779b97f4a7c15u;
    hash ^= hash >> 29;
  }
  return hash;
}

const Pictures::Place& Pictures::Letter(const FontFace& face, std::uint32_t glyph, const GlyphStyle& style) {
  // Sizes count in sixteenths of a pixel, so 20 and 20.03 share a picture.
  const auto steps = [](float x) { return static_cast<std::uint32_t>(std::lround(x * 16)); };
  // The lowest bit is slanted, the next bold, then the phase, and the outline starts at bit 8.
  const Key key{reinterpret_cast<std::uintptr_t>(&face), glyph, steps(style.size),
                std::uint64_t{steps(style.outline)} << 8 | std::uint64_t{style.phase} << 2 |
                    std::uint64_t{style.bold} << 1 | std::uint64_t{style.slanted}};
  const auto found = places_.find(key);
  if (found != places_.end()) return found->second;
  const GlyphPicture picture = face.Draw(glyph, style);
  return Keep(key, {{0, 0}, {picture.width, picture.height}, picture.left, picture.top}, letters,
              picture.pixels.data());
}

// The key holds the address of the face, so this must happen before another face can stand there,
// or that one would get the old letters.
void Pictures::Forget(const FontFace& face) {
  std::erase_if(places_, [whose = reinterpret_cast<std::uintptr_t>(&face)](const auto& letter) {
    return letter.first.whose == whose;
  });
}

const Pictures::Place& Pictures::Icon(const Sprite& drawing, glm::ivec2 size) {
  const Life life = drawing.GetLife();
  // A changed revision leads to a new picture. It is inverted so that small numbers fill the high
  // bits, which are zero in the style of a letter; this keeps the two kinds apart in their common
  // table.
  const Key key{std::uint64_t{life.slot} << 32 | life.generation, static_cast<std::uint32_t>(size.x),
                static_cast<std::uint32_t>(size.y), ~std::uint64_t{drawing.Revision()}};
  const auto found = places_.find(key);
  if (found != places_.end()) return found->second;
  Texture texture(size.x, size.y);
  try {
    drawing.Drawing()->DrawTo(texture);
  } catch (const std::exception& e) {
    // What the texture holds by then is kept all the same, so the failing drawing is not tried
    // again at each use.
    LogError("A drawing cannot be shown: " + std::string(e.what()), &drawing);
  }
  // From the top row down, colours multiplied by the opacity.
  std::vector<std::uint8_t> pixels;
  pixels.reserve(texture.Pixels().size() * 4);
  for (int y = size.y - 1; y >= 0; --y) {
    for (int x = 0; x < size.x; ++x) {
      const Color32 c = texture.At(x, y);
      for (const int part : {c.r, c.g, c.b})
        pixels.push_back(static_cast<std::uint8_t>((part * c.a + 127) / 255));
      pixels.push_back(c.a);
    }
  }
  return Keep(key, {{0, 0}, size, 0, 0}, icons, pixels.data());
}

std::shared_ptr<const Texture> Pictures::Large(const Sprite& drawing) {
  const Life whose = drawing.GetLife();
  for (const LargePicture& one : large_) {
    if (one.whose == whose && one.revision == drawing.Revision()) return one.texture;
  }
  return large_.emplace_back(whose, drawing.Revision(), drawing.Draw(), Time().realNow).texture;
}

void Pictures::FreeUnseen() {
  const double now = Time().realNow;
  std::erase_if(large_, [now](LargePicture& one) {
    // A count above 1 means that someone besides this list holds the texture. The time is renewed
    // only here, so this has to be called regularly.
    if (one.texture.use_count() > 1) one.seen = now;
    return now - one.seen > kUnseen;
  });
}

const Pictures::Place& Pictures::Keep(const Key& key, Place place, Atlas& atlas, const std::uint8_t* pixels) {
  // Pictures without an area, such as that of a space, take no room but are remembered as well.
  if (place.size.x > 0 && place.size.y > 0) {
    std::optional<glm::ivec2> at = atlas.Add(place.size.x, place.size.y, pixels);
    if (!at) {
      // The table does not tell which atlas a place belongs to, so both must go. All places given
      // out before are void from here on, including references to them; generation_ counts these
      // clearings.
      letters.Clear();
      icons.Clear();
      places_.clear();
      ++generation_;
      at = atlas.Add(place.size.x, place.size.y, pixels);
    }
    if (at) {
      place.at = *at;
    } else {
      LogError("A picture of " + std::to_string(place.size.x) + " x " + std::to_string(place.size.y) +
               " pixels is too large for the interface");
      // Remembered without a size, so the error is not logged again until the table is cleared.
      place.size = {0, 0};
    }
  }
  return places_[key] = place;
}

}  // namespace engine
