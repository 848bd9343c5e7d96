#pragma once
#include <cstddef>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/canvas/Atlas.h"
#include "engine/canvas/Font.h"

namespace engine {

class Sprite;
class Texture;

/// The letters and drawings on the screen, each made once for its size in pixels. All canvases share them.
class Pictures {
 public:
  static Pictures& Current();

  struct Place {
    glm::ivec2 at{0}, size{0};  // in the atlas
    int left = 0, top = 0;      // of a glyph, from the pen
  };
  const Place& Letter(const FontFace& face, std::uint32_t glyph, const GlyphStyle& style);
  /// The next one who shows a letter of it has it drawn again. Texts that stand keep theirs.
  void Forget(const FontFace& face);
  const Place& Icon(const Sprite& drawing, glm::ivec2 size);
  /// A drawing that is too large to lie among the others. Whoever shows it holds it.
  std::shared_ptr<const Texture> Large(const Sprite& drawing);
  /// Ends large drawings that nobody has shown for a minute.
  void FreeUnseen();

  /// It grows when everything was thrown away because there was no room; then all must be drawn again.
  std::uint32_t Generation() const { return generation_; }

  Atlas letters{1}, icons{4};

 private:
  struct Key {
    std::uint64_t whose;
    std::uint32_t number, size;
    std::uint64_t style;
    bool operator==(const Key&) const = default;
  };
  struct KeyHash {
    std::size_t operator()(const Key& key) const;
  };
  struct LargePicture {
    Life whose;
    std::uint32_t revision;
    std::shared_ptr<const Texture> texture;
    double seen;  // the real time
  };
  const Place& Keep(const Key& key, Place place, Atlas& atlas, const std::uint8_t* pixels);

  std::unordered_map<Key, Place, KeyHash> places_;
  std::vector<LargePicture> large_;
  std::uint32_t generation_ = 0;
};

}  // namespace engine
