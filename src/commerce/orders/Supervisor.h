#pragma once
#include <memory>
#include <string>

#include "commerce/orders/ICardHolder.h"
#include "model/idle/Upgradable.h"

class MachineData;
class ScriptableCondition;
class WorkerAvatar;
namespace ElbrinExtra::Idle {
class StepNumber;
}

/// What a supervisor looks after.
enum class SupervisorType : std::int32_t { Production, Sales, Storage, Vehicle, Legendary, Construction };
DESCRIBED_ENUM(SupervisorType, Production, Sales, Storage, Vehicle, Legendary, Construction)
enum class SupervisorScope : std::int32_t { Factory, Construction };
DESCRIBED_ENUM(SupervisorScope, Factory, Construction)

/// Somebody who makes a part of the game better. Level 0 is locked; each further level takes money, and cards
/// that show the supervisor. A prestige changes nothing about them.
class Supervisor : public Corvane::Idle::Upgradable, public ICardHolder {
  DESCRIBED(Supervisor, Corvane::Idle::Upgradable)

 public:
  // ---- authored
  SecuredDouble unlockCost;  // in `currency`
  ::SupervisorType supervisorType{};
  ::SupervisorScope supervisorScope{};
  CardRarity cardType{};
  engine::Ref<engine::Sprite> fullBodyIcon;
  AssetSelector fullBodyIconSelector;
  engine::Ref<ScriptableCondition> availableCondition;
  AssetSelector avatarPrefabSelector;
  engine::Ref<ScriptableCondition> rewardableCondition;  // while it does not hold, no chest gives cards
  std::string nicknameKey, effectKey;                    // of the localized texts
  std::string valueFormat = "x{0}";                      // <second> stands for the unit of time
  engine::Ref<engine::Sprite> effectSprite;
  AssetSelector effectSpriteSelector;
  engine::Ref<Corvane::Idle::AbstractFormula> cardFormula;  // how many cards the next level takes

  // ---- whom he belongs to
  Corvane::Idle::World* World() const { return world_; }
  void SetWorld(Corvane::Idle::World* world) { world_ = world; }
  Supervisor* NextSupervisor() const { return next_.Get(); }  // neighbours that screens lead to, or null
  void SetNextSupervisor(Supervisor* next) { next_ = next; }
  Supervisor* PrevSupervisor() const { return previous_.Get(); }
  void SetPrevSupervisor(Supervisor* previous) { previous_ = previous; }

  virtual ::SupervisorType SupervisorType() const { return supervisorType; }
  virtual ::SupervisorScope SupervisorScope() const { return supervisorScope; }
  SecuredDouble UnlockCost() const { return unlockCost; }
  ScriptableCondition* AvailableCondition() const { return availableCondition.Get(); }
  ScriptableCondition* RewardableCondition() const { return rewardableCondition.Get(); }
  const Corvane::Idle::AbstractFormula& CardFormula() const { return *cardFormula; }

  // ---- state
  bool Unlocked() const override { return CurrentLevel() >= 1; }
  /// He can be unlocked, or is.
  bool Available() const;
  bool ManualAvailable() const { return manualAvailable_; }
  bool Rewardable() const;
  bool IsNew() const { return CurrentLevel() <= 1 && currentCardCount_ <= 0; }
  /// Also when he has become available, or all about him was reset.
  engine::Event<> OnUnlocked;
  engine::Event<> OnAvailable;

  // ---- cards
  CardRarity Rarity() const override { return cardType; }
  bool IsRare() const { return cardType == CardRarity::Rare; }
  bool IsEpic() const { return cardType == CardRarity::Epic; }
  SecuredDouble CurrentCardCount() const { return currentCardCount_; }  // those that were not spent
  SecuredDouble CardPrice() const;                                      // of the next level
  SecuredDouble RemainingCards() const;
  bool CanSpendCards() const { return RemainingCards() <= 0; }
  float CardProgress() const;
  engine::Event<> OnCanSpendCardChanged;

  // ---- levels. Whoever unlocks or upgrades has taken the money before.
  bool CanUpgrade(SecuredDouble money) const override;
  bool CanUpgradeLevel() const;
  bool EnoughCurrency() const;
  /// There is a next level, and all that it waits for has come.
  bool IsNextLevelOpen() const;
  /// The machine that he looks after is bought, or he needs none.
  bool HasWork() const;
  /// The player has the cards and the money for it now. Every badge asks here.
  bool CanUnlockOrUpgrade() const;
  SecuredDouble NextLevelValue() const { return GetValue(CurrentLevel() + 1); }
  /// Level 1, whatever it was.
  void Unlock();
  void ManuallyAvailable();
  void AddCards(std::int32_t cards) override;
  void Add1Card() { AddCards(1); }
  /// Cards that were bought, as many as the next level still takes.
  void AcceptMissingCards() { currentCardCount_ = SecuredDouble::Max(currentCardCount_, CardPrice()); }
  void SpendCardsToUpgrade();
  SecuredDouble Upgrade() override;

  // ---- how he is shown
  const Supervisor* Self() const { return this; }  // for parts of a screen that show him as well
  std::string Nickname() const;
  std::string EffectText() const;
  std::string RarityText() const;
  virtual std::string ValueText() const;
  std::string NextLevelValueText() const;
  // Of a multiplier, only what it adds: 0.25 for 1.25.
  std::string ValueText_Offset() const;
  std::string NextLevelValueText_Offset() const;
  std::string ProcessValueText(bool next, SecuredDouble nextLevelValue, SecuredDouble value) const;
  engine::Sprite* FullBodyIcon() const;
  engine::Sprite* EffectSprite() const;
  WorkerAvatar* AvatarPrefab() const;
  /// What he looks after; empty without a machine.
  virtual std::string ManageTargetName() const;
  virtual engine::Sprite* ManageTargetIcon() const;
  /// The machine of the active world that is his, or null.
  MachineData* FindEquippedMachine() const;

  // ---- life
  void Wakeup() override;
  void TearDown() override;
  void Prestige() override {}
  void RedataReset() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  void Check(const engine::ContentCheck& check) const override;

 protected:
  /// The level that a staircase over the prestiges asks for now; 0 without any step.
  std::int32_t RequiredLevel(const ElbrinExtra::Idle::StepNumber& byPrestige) const;

 private:
  Corvane::Idle::World* world_ = nullptr;  // an asset, which lives as long as this one
  engine::Ref<Supervisor> next_, previous_;
  SecuredDouble currentCardCount_;
  bool manualAvailable_ = false;
};
