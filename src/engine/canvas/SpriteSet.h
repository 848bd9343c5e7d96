#pragma once
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

class Sprite;

/// Pictures that texts can show, by number or name.
class SpriteSet final : public Asset {
  DESCRIBED(SpriteSet, engine::Asset)
 public:
  std::vector<Ref<Sprite>> sprites;
  const Sprite* Find(std::string_view numberOrName) const;
};

}  // namespace engine
