#include "app/world/PowerUpManager.h"

#include "engine/reflect/Describe.h"
#include "services/persistence/PersistentData.h"
#include "services/persistence/PersistentDataHelper.h"
#include "ui/framework/PropertySelector.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

DESCRIBE(PowerUpManager) {
  type.Field<&PowerUpManager::id>("id");
  type.Field<&PowerUpManager::powerUpGold>("powerUpGold");
  type.Field<&PowerUpManager::powerUpSpeed>("powerUpSpeed");
  type.Field<&PowerUpManager::powerUpPower>("powerUpPower");
  type.Field<&PowerUpManager::powerUpCost>("powerUpCost");
  type.Field<&PowerUpManager::powerUpFlashSales>("powerUpFlashSales");
  type.Field<&PowerUpManager::adFree>("adFree");
  type.Property<&PowerUpManager::VideoGold>("VideoGold").With<PropertyIdentifierAttribute>();
  type.Property<&PowerUpManager::VideoSpeed>("VideoSpeed").With<PropertyIdentifierAttribute>();
  type.Property<&PowerUpManager::VideoPower>("VideoPower").With<PropertyIdentifierAttribute>();
  type.Property<&PowerUpManager::CostReducer>("CostReducer").With<PropertyIdentifierAttribute>();
  type.Property<&PowerUpManager::VideoFlashSales>("VideoFlashSales").With<PropertyIdentifierAttribute>();
  type.Property<&PowerUpManager::AdFree>("AdFree").With<PropertyIdentifierAttribute>();
}

const std::vector<PowerUp*>& PowerUpManager::PowerUps() const {
  if (powerUps_.empty()) {
    for (PowerUp* powerUp :
         {VideoGold(), VideoSpeed(), VideoPower(), CostReducer(), VideoFlashSales(), AdFree()}) {
      if (powerUp) powerUps_.push_back(powerUp);
    }
  }
  return powerUps_;
}

std::vector<std::pair<std::string, engine::Object*>> PowerUpManager::Meta() const {
  std::vector<std::pair<std::string, engine::Object*>> meta;
  for (PowerUp* powerUp : PowerUps()) meta.emplace_back(powerUp->ID(), powerUp);
  return meta;
}

void PowerUpManager::Wakeup(Idle::World* world) {
  powerUps_.clear();
  world_ = world;
  paused_.clear();
  for (PowerUp* powerUp : PowerUps()) {
    powerUp->SetManager(this);
    powerUp->Wakeup();
  }
  Mediation::Instance().AdShown.Set<&PowerUpManager::OnAdShown>(this);
  Mediation::Instance().AdDismissed.Set<&PowerUpManager::OnAdDismissed>(this);
}

void PowerUpManager::Begin() {
  for (PowerUp* powerUp : PowerUps()) {
    powerUp->Begin();
    powerUp->Resume();
  }
}

void PowerUpManager::Shutdown() {
  UnRegisterAdEvents();
  for (PowerUp* powerUp : PowerUps()) powerUp->Shutdown();
}

void PowerUpManager::UnRegisterAdEvents() {
  Mediation::Instance().AdShown.Remove<&PowerUpManager::OnAdShown>(this);
  Mediation::Instance().AdDismissed.Remove<&PowerUpManager::OnAdDismissed>(this);
}

void PowerUpManager::Prestige() {
  for (PowerUp* powerUp : PowerUps()) {
    if (powerUp->Activated() && powerUp != AdFree()) powerUp->Deactivate();
  }
}

void PowerUpManager::BeforeRedata() {
  for (PowerUp* powerUp : PowerUps()) powerUp->BeforeRedata();
}
void PowerUpManager::RedataReset() {
  paused_.clear();  // an advertisement may end in another save
  for (PowerUp* powerUp : PowerUps()) powerUp->RedataReset();
}
void PowerUpManager::AfterRedata() {
  for (PowerUp* powerUp : PowerUps()) powerUp->AfterRedata();
}

void PowerUpManager::SavePersistentData(PersistentData& data) {
  for (PowerUp* powerUp : PowerUps()) data.Store(*powerUp);
}
void PowerUpManager::LoadPersistentData(PersistentData& data) {
  for (PowerUp* powerUp : PowerUps()) PersistentDataHelper::LoadPart(data, *powerUp);
}

void PowerUpManager::HandleTimeCheat() {
  for (PowerUp* powerUp : PowerUps()) powerUp->PenaltyForTimeCheat();
}

void PowerUpManager::OnAdShown(Mediation::AdType /*type*/) {
  Logger::Log<PowerUpManager>("OnAdShown");
  paused_.clear();
  for (PowerUp* powerUp : PowerUps()) {
    if (powerUp->Activated()) paused_.push_back({powerUp, powerUp->Remaining()});
  }
}

void PowerUpManager::OnAdDismissed(Mediation::AdType /*type*/) {
  Logger::Log<PowerUpManager>("OnAdDismissed");
  for (const Paused& paused : std::exchange(paused_, {})) paused.powerUp->EnsureRemaining(paused.remaining);
}

}  // namespace Corvane::Idle
