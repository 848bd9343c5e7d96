#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "model/idle/StepNumber.h"
#include "model/values/ResourceAmount.h"
#include "utility/core/Ranges.h"

class Construction;
class ConstructionPart;

// What is authored about a blueprint. The numbers of the enumerations are stored.

enum class BlueprintRarity : std::int32_t { Common = 0, Exclusive = 1 };
enum class BlueprintCollection : std::int32_t { None = 0, WildWest = 10, Medieval = 20 };
enum class ConstructionSize : std::int32_t { Small = 0, Medium = 1, Large = 2 };
DESCRIBED_ENUM(BlueprintRarity, Common, Exclusive)
DESCRIBED_ENUM(BlueprintCollection, None, WildWest, Medieval)
DESCRIBED_ENUM(ConstructionSize, Small, Medium, Large)

struct BlueprintInfo {
  DESCRIBED(BlueprintInfo)

  struct UpgradeCost {
    DESCRIBED(UpgradeCost)
    double biz = 0, repu = 0;  // biz points and reputation
  };

  BlueprintRarity rarity = BlueprintRarity::Common;  // pieces of common ones can be found anywhere
  BlueprintCollection collection = BlueprintCollection::None;
  ConstructionSize size = ConstructionSize::Small;
  std::int32_t stars = 1;
  double totalDuration = 0;   // seconds that a construction takes
  double flashTimeLimit = 0;  // seconds for somebody in a hurry
  glm::ivec2 pieceDivision{3, 3};
  glm::vec2 pieceIconPadding{0.1f, 0.1f};  // the part of the icon around the pieces
  /// The first unlocks it, the second brings it to level 2, and so on; the last holds for all higher levels.
  std::vector<UpgradeCost> upgradeCosts;
  ElbrinExtra::Idle::StepNumber cashMultiplies, diamondMultiplies, reputationMultiplies;  // by level

  std::int32_t PiecesCount() const { return pieceDivision.x * pieceDivision.y; }
};

/// What an order pays, before it is multiplied.
struct BlueprintReward {
  DESCRIBED(BlueprintReward)

  double timeTravel = 0;  // as much gold as the yard earns in so many seconds
  ElbrinExtra::RangeFloat diamondRange;
  double reputation = 0;
  // How likely each of these is.
  float diamondChance = 0.15f, freeChestChance = 0.15f, premiumChestChance = 0.15f, bizChestChance = 0.15f;
};

/// A part of a construction: what it is made of, and how long that takes.
struct ConstructionPartConfig {
  DESCRIBED(ConstructionPartConfig)

  std::string id;
  bool useFixedDuration = false;
  double durationFixed = 0;   // seconds
  double durationWeight = 0;  // or its share of what the fixed ones leave
  std::vector<ResourceAmount> costs;
  bool IsDurationCalculated = false;
  double DurationDynamic = 0;

  double FinalDuration() const;
  double GetCost(ResourceType res) const;
  double GetActualCost(ResourceType res, double multiplier) const;
  bool IsPaint() const;
  std::shared_ptr<ConstructionPart> GeneratePart(Construction& construction) const;
};
