#include "progression/EmojiConfig.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"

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
  if (!pack || pack->sprites.empty()) return nullptr;
  const auto index = engine::Random::Shared().Range(0, static_cast<std::int32_t>(pack->sprites.size()));
  return pack->sprites[static_cast<std::size_t>(index)].Get();
}
