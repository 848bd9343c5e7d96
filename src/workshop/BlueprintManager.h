#pragma once
#include <optional>

#include "app/life/AWorldManager.h"
#include "workshop/Blueprint.h"

/// How blueprints of a rarity look: names of colours.
struct BlueprintRarityConfig {
  DESCRIBED(BlueprintRarityConfig)
  BlueprintRarity rarity = BlueprintRarity::Common;
  std::string bgColorKey, overlayColorKey;
};

/// The blueprints of a workshop. Saves pair them by their order: new ones go to the end.
class BlueprintManager : public AWorldManager {
  DESCRIBED(BlueprintManager, AWorldManager)

 public:
  struct Piece {
    Blueprint* blueprint;
    std::int32_t index;
  };

  std::vector<engine::Ref<Blueprint>> blueprints;
  std::vector<BlueprintRarityConfig> rarityConfigs;

  engine::Event<Blueprint&> OnBlueprintChanged;

  const std::vector<engine::Ref<Blueprint>>& Blueprints() const { return blueprints; }
  const std::vector<BlueprintRarityConfig>& RarityConfigs() const { return rarityConfigs; }
  ConstructionManager* Manager() const;
  /// Null for an unknown id.
  Blueprint* Find(std::string_view id) const;
  /// Of any common one that is available, also when it is complete.
  std::optional<Piece> GetRandomCollectablePiece() const;
  void ResetAllBlueprints();

  std::string Key() const override { return "BlueprintManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  void Tell(Corvane::Idle::Upgradable& changed) { OnBlueprintChanged(static_cast<Blueprint&>(changed)); }
};
