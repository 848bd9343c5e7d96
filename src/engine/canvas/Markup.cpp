/*
 * Turns text with tags into plain characters and a list of parts, each holding the index at which
 * it ends and the style up to there. Reader goes through the input once and keeps a stack of open
 * tags whose top is the style in force. An opening tag pushes a changed copy of that style, and a
 * closing tag pops back to an earlier one. Whatever cannot be understood as a tag is kept as text,
 * so bad markup is shown instead of failing. Sprites come from a SpriteSet, by number or by name.
 */
#include "engine/canvas/Markup.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/canvas/SpriteSet.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"

namespace engine {

DESCRIBE(SpriteSet) { type.Field<&SpriteSet::sprites>("sprites"); }

// A text that reads as a number is taken as an index only. If it is negative or past the end the
// answer is null, and no sprite of that name is looked for.
const Sprite* SpriteSet::Find(std::string_view numberOrName) const {
  std::int32_t number = 0;
  if (ParseNumber(numberOrName, number)) {
    const auto index = static_cast<std::size_t>(number);
    return number >= 0 && index < sprites.size() ? sprites[index].Get() : nullptr;
  }
  const auto found = std::find_if(sprites.begin(), sprites.end(), [numberOrName](const Ref<Sprite>& sprite) {
    return sprite && sprite->Name() == numberOrName;
  });
  return found == sprites.end() ? nullptr : found->Get();
}

namespace {

constexpr std::pair<std::string_view, Color32> kColors[] = {
    {"black", {0, 0, 0}},      {"blue", {0, 0, 255}},     {"cyan", {0, 255, 255}}, {"gray", {128, 128, 128}},
    {"green", {0, 128, 0}},    {"grey", {128, 128, 128}}, {"lime", {0, 255, 0}},   {"magenta", {255, 0, 255}},
    {"orange", {255, 165, 0}}, {"purple", {128, 0, 128}}, {"red", {255, 0, 0}},    {"white", {255, 255, 255}},
    {"yellow", {255, 255, 0}}};

// Names must match exactly, in lower case. Otherwise it takes # with six or eight hexadecimal
// digits, and anything else gives nothing.
std::optional<Color> ReadColor(std::string_view text) {
  for (const auto& [name, color] : kColors) {
    if (name == text) return color;
  }
  if (text.empty() || text.front() != '#') return std::nullopt;
  text.remove_prefix(1);
  std::uint32_t bits = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
  // The end must be reached as well, because from_chars stops without an error at the first
  // character that is no digit.
  if (error != std::errc() || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8)) {
    return std::nullopt;
  }
  // Without an opacity it is opaque: FF8800 becomes FF8800FF, which is split into 255, 136, 0 and
  // 255.
  if (text.size() == 6) bits = bits << 8 | 0xff;
  const auto byte = [bits](int shift) { return static_cast<std::uint8_t>(bits >> shift); };
  return Color32{byte(24), byte(16), byte(8), byte(0)};
}

class Reader {
 public:
  // The lowest entry has an empty name, which no closing tag may use, so the stack never runs
  // empty and Now() has a style to return.
  Reader(const TextStyle& style, const SpriteSet* sprites) : sprites_(sprites) {
    open_.push_back({"", style});
  }

  // May run only once for each Reader, since the result is moved out at the end.
  StyledText Read(std::string_view text) {
    while (!text.empty()) {
      const std::size_t begin = std::min(text.find('<'), text.size());
      Add(text.substr(0, begin));
      text.remove_prefix(begin);
      const std::size_t end = text.find('>');
      if (end == std::string_view::npos || !Take(text.substr(0, end + 1))) {
        // Only the `<` becomes text, and reading goes on right behind it. So `<<b>` gives one `<`
        // and then still opens bold.
        Add(text.substr(0, 1));
        text.remove_prefix(std::min<std::size_t>(1, text.size()));
      } else {
        text.remove_prefix(end + 1);
      }
    }
    // Text that is empty or has nothing but tags still gets one part, which ends at 0 and tells
    // the style.
    if (result_.parts.empty()) result_.parts.push_back({0, Now()});
    return std::move(result_);
  }

 private:
  struct Open {
    // Points into the text being read, which must live until Read is done.
    std::string_view name;
    TextStyle style;
  };

  const TextStyle& Now() const { return open_.back().style; }

  void Add(std::string_view text) {
    if (text.empty()) return;
    // Ends of parts count these converted characters, not the bytes of the input.
    result_.text += ToCharacters(text);
    Close(Now());
  }
  /// Ends a part with what has been added.
  void Close(const TextStyle& style) { result_.parts.push_back({result_.text.size(), style}); }

  /// `<name>`, `<name=value>` or `</name>`. False: it is none that we know.
  bool Take(std::string_view tag) {
    tag = tag.substr(1, tag.size() - 2);
    if (!tag.empty() && tag.front() == '/') {
      const std::string_view name = tag.substr(1);
      // Looks from the innermost tag outwards. The one found is dropped with all that were opened
      // after it: in `<b><i>x</b>y` the y is neither bold nor italic, and a later `</i>` stays as
      // text.
      const auto begin =
          std::find_if(open_.rbegin(), open_.rend(), [name](const Open& open) { return open.name == name; });
      if (name.empty() || begin == open_.rend()) return false;
      open_.erase(std::next(begin).base(), open_.end());
      return true;
    }
    const std::size_t equals = tag.find('=');
    const std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == std::string_view::npos ? std::string_view() : tag.substr(equals + 1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
      value = value.substr(1, value.size() - 2);
    if (name == "sprite") return AddSprite(value);

    // Works on a copy that is pushed only at the end, so a tag that is refused leaves the style in
    // force as it was.
    TextStyle style = Now();
    const Font& font = style.font ? *style.font : Font::Default();
    if (name == "b" && value.empty()) {
      // A font with a bold face of its own is replaced by that face; otherwise the style only asks
      // for bold. An `<i>` inside then looks for the italic face of the bold font.
      font.bold ? void(style.font = font.bold.Get()) : void(style.bold = true);
    } else if (name == "i" && value.empty()) {
      font.italic ? void(style.font = font.italic.Get()) : void(style.italic = true);
    } else if (name == "color") {
      style.color = ReadColor(value);
      if (!style.color) return false;
    } else if (name == "size") {
      const bool isPart = !value.empty() && value.back() == '%';
      float size = 0;
      if (!ParseNumber(value.substr(0, value.size() - isPart), size) || !(size > 0 && size <= 1000))
        return false;
      // A percentage refers to the size around it: 120% within 40 gives 48, and once more within
      // that 57.6.
      style.size = isPart ? style.size * size / 100 : size;
    } else if (name == "link" && !value.empty()) {
      style.link = static_cast<std::int32_t>(result_.links.size());
      result_.links.emplace_back(value);
    } else {
      return false;
    }
    open_.push_back({name, style});
    return true;
  }

  // Needs no closing tag, as nothing is pushed. One placeholder character stands for the sprite
  // and forms a part by itself, so that the sprite has a place among the characters.
  bool AddSprite(std::string_view value) {
    const Sprite* sprite = sprites_ ? sprites_->Find(value) : nullptr;
    if (!sprite) return false;
    TextStyle style = Now();
    style.sprite = sprite;
    result_.text += U'\ufffc';
    Close(style);
    return true;
  }

  const SpriteSet* sprites_;
  std::vector<Open> open_;
  StyledText result_;
};

}  // namespace

StyledText ReadMarkup(std::string_view text, const TextStyle& style, const SpriteSet* sprites) {
  return Reader(style, sprites).Read(text);
}

}  // namespace engine
