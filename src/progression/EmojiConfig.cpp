#include "progression/EmojiConfig.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "utility/core/RandomPicks.h"

DESCRIBE(EmojiConfig::Pack) {
  type.Field<&Pack::type>("type");
  type.Field<&Pack::sprites>("sprites");
}
DESCRIBE(EmojiConfig) { type.Field<&EmojiConfig::packs>("packs"); }

EmojiConfig* EmojiConfig::Instance() { return engine::Content::Current().Get<EmojiConfig>("EmojiConfig"); }

const EmojiConfig::Pack* EmojiConfig::GetEmojis(Type type) const {
  const auto found =
      std::find_if(packs.begin(), packs.end(), [type](const Pack& pack) { return pack.type == type; });
  return found == packs.end() ? nullptr : &*found;
}

engine::Sprite* EmojiConfig::GetRandomEmoji(Type type) const {
  const Pack* pack = GetEmojis(type);
  return pack ? ElbrinExtra::GetRandom(pack->sprites).Get() : nullptr;
}
