#include "engine/render/Palette.h"

#include <charconv>
#include <stdexcept>

#include "engine/base/Color.h"
#include "engine/content/Nearest.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Palette) { type.Field<&Palette::colors>("colors"); }

Palette::Palette() { Static<Ref<Palette>>() = this; }

const Palette* Palette::Current() { return Static<Ref<Palette>>().Get(); }

Color Palette::Find(std::string_view text) {
  const auto fail = [text](const std::string& hint = {}) {
    throw std::runtime_error("there is no colour " + std::string(text) + hint);
  };
  const std::size_t star = text.find('*');
  const std::string_view name = text.substr(0, star);
  Color color;
  if (name.starts_with('#')) {
    std::uint32_t hex = 0;
    const char* end = name.data() + name.size();
    if (name.size() != 7 || std::from_chars(name.data() + 1, end, hex, 16).ptr != end) fail();
    color = {static_cast<float>(hex >> 16) / 255, static_cast<float>(hex >> 8 & 255) / 255,
             static_cast<float>(hex & 255) / 255};
  } else {
    const Palette* palette = Current();
    if (!palette) fail();
    const auto found = palette->colors.find(std::string(name));
    if (found == palette->colors.end()) {
      std::vector<std::string_view> known;
      for (const auto& [one, _] : palette->colors) known.push_back(one);
      fail(DidYouMean(name, known));
    }
    color = found->second;
  }
  if (star == std::string_view::npos) return color;
  float factor = 1;
  const char* end = text.data() + text.size();
  if (std::from_chars(text.data() + star + 1, end, factor).ptr != end) fail();
  return {std::min(color.r * factor, 1.0f), std::min(color.g * factor, 1.0f),
          std::min(color.b * factor, 1.0f), color.a};
}

}  // namespace engine
