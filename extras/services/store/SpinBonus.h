#pragma once
#include "engine/content/Asset.h"
#include "engine/render/Sprite.h"

namespace Corvane {

enum class SpinType : std::int32_t { Diamond, TimeTravel, MoneyBoost };
DESCRIBED_ENUM(SpinType, Diamond, TimeTravel, MoneyBoost)

/// A field of a wheel of fortune, which the game does not have.
class SpinBonus : public engine::Asset {
  DESCRIBED(SpinBonus, engine::Asset)

 public:
  engine::Ref<engine::Sprite> icon, bonusIcon;
  SpinType type{};
  float value = 0, extra = 0;
};

/// The wheel.
class SpinManager : public engine::Asset {
  DESCRIBED(SpinManager, engine::Asset)
};

}  // namespace Corvane
