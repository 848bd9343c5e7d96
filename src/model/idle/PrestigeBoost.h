#pragma once
#include <memory>
#include <string>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/life/LifeCycle.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"
#include "services/persistence/IDataPersistent.h"

namespace engine {
class Sprite;
}

namespace Corvane::Idle {

/// What each stage of a world's prestige costs to reach, and by what it multiplies the income.
class PrestigeBoost {
  DESCRIBED(PrestigeBoost)

 public:
  struct Prestige {
    DESCRIBED(Prestige)

    SecuredDouble cost, reputationCost;  // gold and reputation to hold
    SecuredDouble multiplier;            // of the income at this stage, all stages before it included
    engine::Ref<engine::Sprite> icon;
    AssetSelector iconSelector;
    std::string _title, _desc;  // keys of the localized texts

    std::string title() const;
    std::string desc() const;
    engine::Sprite* Icon() const;
  };

  std::vector<Prestige> prestiges;  // the first is where everybody begins

  const std::vector<Prestige>& Prestiges() const { return prestiges; }
  int MaxIndex() const { return static_cast<int>(prestiges.size()) - 1; }
  const Prestige* Get(int i) const;  // or null
  /// What the stage adds to the one before it.
  SecuredDouble GetSelfMultiplier(const Prestige& prestige) const;
};

/// Which stages of a world have given their golden chest.
class PrestigeRewarded : public IAppLifeCycle {
 public:
  struct Rewarded : IDataPersistent {
    explicit Rewarded(int prestigeIndex) : prestigeIndex(prestigeIndex) {}
    int prestigeIndex;
    int goldenChest = 0;  // how many were given
    std::string Key() const override;
    void SavePersistentData(PersistentData& data) override;
    void LoadPersistentData(PersistentData& data) override;
  };

  Idle::World* World() const { return world_; }
  const std::vector<std::shared_ptr<Rewarded>>& Rewardeds() const { return rewardeds_; }
  Rewarded* GetRewarded(int prestigeIndex) const;  // or null
  void ResetRewardeds();
  std::string Key() const override { return "PrestigeRewarded"; }

  /// `table` is that of the world.
  void SetTable(const PrestigeBoost& table) { table_ = &table; }
  void Wakeup(Idle::World* world) override;
  void Begin() override {}
  void Shutdown() override {}
  void Prestige() override {}
  void BeforeRedata() override {}
  void RedataReset() override { ResetRewardeds(); }
  void AfterRedata() override {}
  void SavePersistentData(PersistentData& data) override;
  void LoadPersistentData(PersistentData& data) override;

 private:
  Idle::World* world_ = nullptr;
  const PrestigeBoost* table_ = nullptr;
  std::vector<std::shared_ptr<Rewarded>> rewardeds_;
};

}  // namespace Corvane::Idle
