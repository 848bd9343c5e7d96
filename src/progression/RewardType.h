#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

/// What can be won. The numbers are stored.
enum class RewardType : std::int32_t {
  Cash = 1,
  Diamond = 2,
  BizPoint = 3,
  Reputation = 4,
  Chest = 10,
  FreeChest = 11,
  PremiumChest = 12,
  BizChest = 13,
  MissionFreeChest = 15,
  MissionPremiumChest = 16,
  MissionBizChest = 17,
  Card = 20,
  RareCard = 21,
  EpicCard = 22,
  LegendaryCard = 23,
  ResourceTimbrex = 50,
  ResourceNail = 51,
  ResourcePaint = 52,
  Blueprint = 60,
  BlueprintPiece = 61,
};
DESCRIBED_ENUM(RewardType, Cash, Diamond, BizPoint, Reputation, Chest, FreeChest, PremiumChest, BizChest,
               MissionFreeChest, MissionPremiumChest, MissionBizChest, Card, RareCard, EpicCard,
               LegendaryCard, ResourceTimbrex, ResourceNail, ResourcePaint, Blueprint, BlueprintPiece)
