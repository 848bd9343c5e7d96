#pragma once
#include <cstddef>
#include <cstdint>

#include "engine/reflect/Type.h"

namespace Corvane {

/// What the global event bus announces.
enum class EventType : std::int32_t {
  LanguageChanged = -5,
  None = 0,
  GdprChanged = 1,
  MediationInitialized = 2,
  RewardedAvailabilityChanged = 3,
  AdsAudioStart = 4,
  AdsAudioFinish = 5,
  StoreInitialized = 6,  // successfully or not
  // With the product's id as text:
  PurchaseStart = 7,
  PurchaseSuccess = 8,
  PurchaseFinish = 9,  // in whatever way; the id may be missing
  IapRestoreStart = 10,
  IapRestoreFinish = 11,
  Bootstraped = 12,
  // Of the world:
  GoldChanged = 13,
  LevelChanged = 14,
  XpChanged = 15,
  DiamondChanged = 16,
  BizPointChanged = 17,
  ReputationChanged = 18,
};
DESCRIBED_ENUM(EventType, LanguageChanged, None, GdprChanged, MediationInitialized,
               RewardedAvailabilityChanged, AdsAudioStart, AdsAudioFinish, StoreInitialized, PurchaseStart,
               PurchaseSuccess, PurchaseFinish, IapRestoreStart, IapRestoreFinish, Bootstraped, GoldChanged,
               LevelChanged, XpChanged, DiamondChanged, BizPointChanged, ReputationChanged)

struct EventTypeComparer {
  static bool Equals(EventType x, EventType y) { return x == y; }
  static std::size_t GetHashCode(EventType t) { return static_cast<std::size_t>(t); }
};

}  // namespace Corvane
