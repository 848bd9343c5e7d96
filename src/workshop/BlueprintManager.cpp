#include "workshop/BlueprintManager.h"

#include <algorithm>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "services/persistence/PersistentDataHelper.h"
#include "utility/core/RandomPicks.h"
#include "workshop/ConstructionManager.h"

using Corvane::PersistentData;

DESCRIBE(BlueprintRarityConfig) {
  type.Field<&BlueprintRarityConfig::rarity>("rarity");
  type.Field<&BlueprintRarityConfig::bgColorKey>("bgColorKey");
  type.Field<&BlueprintRarityConfig::overlayColorKey>("overlayColorKey");
}
DESCRIBE(BlueprintManager) {
  type.Field<&BlueprintManager::blueprints>("blueprints");
  type.Field<&BlueprintManager::rarityConfigs>("rarityConfigs");
}

ConstructionManager* BlueprintManager::Manager() const {
  return World() ? World()->ConstructionManager() : nullptr;
}

Blueprint* BlueprintManager::Find(std::string_view id) const {
  const auto found =
      std::find_if(blueprints.begin(), blueprints.end(), [id](const auto& one) { return one->id == id; });
  return found == blueprints.end() ? nullptr : found->Get();
}

std::optional<BlueprintManager::Piece> BlueprintManager::GetRandomCollectablePiece() const {
  std::vector<Blueprint*> candidates;
  for (const auto& one : blueprints) {
    if (one->IsAvailable() && one->info.rarity == BlueprintRarity::Common) candidates.push_back(one.Get());
  }
  Blueprint* blueprint = ElbrinExtra::GetRandom(candidates);
  if (!blueprint) return std::nullopt;
  return Piece{blueprint, engine::Random::Shared().Range(0, blueprint->info.PiecesCount())};
}

void BlueprintManager::ResetAllBlueprints() {
  for (const auto& one : blueprints) {
    one->SetManualAvailable(false);
    one->SetUnlock(one->isPreUnlocked);
    one->ResetPieces();
    one->ResetLevel();
  }
}

// ---- life

void BlueprintManager::Wakeup(Corvane::Idle::World* world) {
  AWorldManager::Wakeup(world);
  for (const auto& one : blueprints) one->Wakeup(this);
}
void BlueprintManager::Begin() {
  for (const auto& one : blueprints) one->Begin();
  for (const auto& one : blueprints) one->OnChanged.Set<&BlueprintManager::Tell>(this);
}
void BlueprintManager::Shutdown() {
  for (const auto& one : blueprints) {
    one->OnChanged.Remove<&BlueprintManager::Tell>(this);
    one->Shutdown();
  }
}
void BlueprintManager::BeforeRedata() {
  for (const auto& one : blueprints) one->BeforeRedata();
}
void BlueprintManager::RedataReset() {
  for (const auto& one : blueprints) one->RedataReset();
}
void BlueprintManager::AfterRedata() {
  for (const auto& one : blueprints) one->AfterRedata();
}

void BlueprintManager::SavePersistentData(PersistentData& data) {
  PersistentDataHelper::SaveList(data, "Blueprints", blueprints);
}
void BlueprintManager::LoadPersistentData(PersistentData& data) {
  PersistentDataHelper::LoadList(data, "Blueprints", blueprints);
}
