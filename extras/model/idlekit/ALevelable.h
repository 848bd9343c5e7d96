#pragma once
#include "engine/content/Asset.h"
#include "model/idlekit/CurrencyValue.h"
#include "model/idlekit/Managed.h"

namespace ElbrinExtra::Idle {

/// Has levels that cost something.
class ALevelable : public engine::Asset {
  DESCRIBED(ALevelable, engine::Asset)

 public:
  struct PersistentData : ISaveableData {
    DESCRIBED(PersistentData, ISaveableData)
    std::int32_t level = 0;
  };

  std::string guid;  // under which it is saved
  CurrencyCost levelUpCosts;
  std::int32_t maxLevel = 1000;

  engine::Event<> OnLevelChanged;
  static engine::Event<ALevelable*>& OnAnyLevelChanged();

  std::int32_t Level() const { return level_; }
  virtual bool HasNextLevelUp() const { return level_ < maxLevel; }
  virtual double LevelUpCost() const { return GetLevelUpCost(); }
  virtual bool IsCostDiamond() const { return levelUpCosts.type == CurrencyType::Diamond; }
  /// Of so many levels, or of those that are left.
  virtual double GetLevelsUpCost(std::int32_t levelsUp) const;
  virtual bool IsAffordable(double currency) const { return currency >= LevelUpCost(); }
  void LevelUp() { LevelUp(1); }
  virtual void LevelUp(std::int32_t incre);
  void EditorSetLevel(std::int32_t i);

 protected:
  void SetLevel(std::int32_t level);
  virtual void OnMyLevelChanged() {}
  virtual double GetLevelUpCost() const { return levelUpCosts.GetCost(level_ + 1.0); }
  virtual void WriteSaveData(PersistentData& record) const { record.level = level_; }
  void ReadSaveData(const PersistentData& record) { EditorSetLevel(record.level); }

 private:
  std::int32_t LevelAfter(std::int32_t levelsUp) const;
  std::int32_t level_ = 0;
};

template <class TManager> using ALevelableOf = Managed<ALevelable, TManager>;

}  // namespace ElbrinExtra::Idle
