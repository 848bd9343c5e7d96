#pragma once
#include <vector>

#include "engine/content/Asset.h"

namespace engine {
class Sprite;
}

/// The pictures that people have over their heads, by mood.
class EmojiConfig : public engine::Asset {
  DESCRIBED(EmojiConfig, engine::Asset)

 public:
  enum class Type : std::int32_t { Neutral, Happy, Sad, Angry, Idea, Thinking, WSResources = 100 };
  friend DESCRIBED_ENUM(Type, Neutral, Happy, Sad, Angry, Idea, Thinking, WSResources);

  struct Pack {
    DESCRIBED(Pack)
    Type type = Type::Neutral;
    std::vector<engine::Ref<engine::Sprite>> sprites;
  };
  std::vector<Pack> packs;

  /// content/EmojiConfig.yaml, or null.
  static EmojiConfig* Instance();
  const Pack* GetEmojis(Type type) const;
  engine::Sprite* GetRandomEmoji(Type type) const;
};
