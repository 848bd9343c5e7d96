#pragma once
#include "commerce/orders/Supervisor.h"
#include "engine/base/Color.h"

enum class LegendaryType : std::int32_t { Forest, Machine, Sale };
DESCRIBED_ENUM(LegendaryType, Forest, Machine, Sale)

/// The background of his screens.
struct LegendaryUIVisual {
  DESCRIBED(LegendaryUIVisual)

  engine::Ref<engine::Sprite> bg;
  AssetSelector bgSelector;
  engine::Color titleColor, nicknameColor, bgColor;

  engine::Sprite* BG() const;
  engine::Color BGColor() const { return bgColor; }
};

/// Stands for a whole part of the game. His first card already makes him available.
class LegendarySupervisor : public Supervisor {
  DESCRIBED(LegendarySupervisor, Supervisor)

 public:
  std::string legendaryKey;  // how events name him
  ::LegendaryType legendaryType{};
  std::string infoText;  // a key of the localized texts
  LegendaryUIVisual uiVisual;

  const std::string& LegendaryKey() const { return legendaryKey; }
  ::LegendaryType LegendType() const { return legendaryType; }
  std::string InfoText() const;
  const LegendaryUIVisual& UIVisual() const { return uiVisual; }

  ::SupervisorType SupervisorType() const override { return ::SupervisorType::Legendary; }
  void AddCards(std::int32_t cards) override;
};
