#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

enum class CardRarity : std::int32_t { Rare, Epic, Legend };
DESCRIBED_ENUM(CardRarity, Rare, Epic, Legend)

/// Somebody whose cards can be won.
class ICardHolder {
 public:
  virtual ~ICardHolder() = default;
  virtual bool Unlocked() const = 0;
  virtual CardRarity Rarity() const = 0;
  virtual void AddCards(std::int32_t cards) = 0;
};
