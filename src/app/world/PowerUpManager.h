#pragma once
#include <string>
#include <utility>
#include <vector>

#include "app/world/PowerUp.h"
#include "model/idle/IDMeta.h"
#include "services/ads/Mediation.h"

namespace Corvane::Idle {

/// The six boosts of a world. An advertisement on the screen stops their clocks.
class PowerUpManager : public engine::Asset, public IDMeta, public ITimeCheatHandler, public IAppLifeCycle {
  DESCRIBED(PowerUpManager, engine::Asset)

 public:
  std::string id;
  engine::Ref<PowerUp> powerUpGold, powerUpSpeed, powerUpPower, powerUpCost;
  engine::Ref<PowerUpFlashSales> powerUpFlashSales;
  engine::Ref<PowerUp> adFree;

  // What can be chosen by name.
  PowerUp* VideoGold() const { return powerUpGold.Get(); }
  PowerUp* VideoSpeed() const { return powerUpSpeed.Get(); }
  PowerUp* VideoPower() const { return powerUpPower.Get(); }
  PowerUp* CostReducer() const { return powerUpCost.Get(); }
  PowerUp* VideoFlashSales() const { return powerUpFlashSales.Get(); }
  PowerUp* AdFree() const { return adFree.Get(); }

  const std::vector<PowerUp*>& PowerUps() const;
  Idle::World* World() const { return world_; }
  std::string Key() const override { return id; }
  std::vector<std::pair<std::string, engine::Object*>> Meta() const override;
  void Verify() const {}  // there is nothing that could be wrong

  void Wakeup(Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(PersistentData& data) override;
  void LoadPersistentData(PersistentData& data) override;
  void HandleTimeCheat() override;
  void UnRegisterAdEvents();

 private:
  struct Paused {
    engine::Ref<PowerUp> powerUp;
    double remaining;
  };
  void OnAdShown(Mediation::AdType type);
  void OnAdDismissed(Mediation::AdType type);

  mutable std::vector<PowerUp*> powerUps_;  // assets, which live as long as this one
  std::vector<Paused> paused_;
  Idle::World* world_ = nullptr;
};

}  // namespace Corvane::Idle
