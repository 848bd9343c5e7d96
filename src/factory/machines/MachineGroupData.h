#pragma once
#include "app/life/AWorldManager.h"
#include "factory/machines/IMachineGroupData.h"
#include "ui/framework/IValueTrigger.h"
#include "ui/framework/sheets/ISheetData.h"

class MachineGroupParameters;

/// Machines of one kind side by side.
class MachineGroupData : public AWorldManager,
                         public IMachineGroupData,
                         public IValueTrigger,
                         public Corvane::ISheetDataProvider {
  DESCRIBED(MachineGroupData, AWorldManager, IValueTrigger, Corvane::ISheetDataProvider)

 public:
  std::string guid;
  std::string displayName;  // a key of the localized texts, with a place for the number of the group
  std::string description;  // another
  std::vector<engine::Ref<MachineData>> machineDatas;
  bool preUnlocked = true;
  engine::Ref<MachineGroupParameters> parameters;

  std::string DisplayName() const override;
  std::string Description() const override;
  std::int32_t Index() const override { return index_; }
  void SetIndex(std::int32_t index) { index_ = index; }
  bool IsUnlocked() const override { return isUnlocked_; }
  /// In silence.
  void SetIsUnlocked(bool unlocked) { isUnlocked_ = unlocked; }
  std::int32_t UnlockLevel() const override;
  const std::vector<engine::Ref<MachineData>>& MachineDatas() const override { return machineDatas; }
  MachineData* First() const override { return machineDatas.front().Get(); }
  MachineData* Last() const override { return machineDatas.back().Get(); }
  MachineData* LastNavigable() const override { return Last(); }
  MachineChainData* Next() const override { return next_; }
  void SetNext(MachineChainData* next) override { next_ = next; }
  MachineChainData* Previous() const override { return previous_; }
  void SetPrevious(MachineChainData* previous) override { previous_ = previous; }
  MachineGroupParameters* Parameters() const { return parameters.Get(); }

  void Unlock() override;
  MachineData* NextLocked() const override;
  void UnlockNext() override;
  void UnlockReset() override;
  /// A complete chain opens the one behind it.
  void OpenNextChain();
  void InvokeUnlockChanged();
  virtual void OnMachineUnlockChanged() { InvokeUnlockLevelChanged(); }
  /// One more of its machines is unlocked.
  void InvokeUnlockLevelChanged();

  /// Links the parameters of its machines to its own: each counts once it is unlocked.
  void OnEnable() override;
  std::string Key() const override { return "MachineGroupData" + guid; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  void Check(const engine::ContentCheck& check) const override;

  /// That of its first machine.
  std::shared_ptr<Corvane::ISheetData> SheetData() override;

  // What conditions can wait for.
  std::vector<std::string> CategoryNames() const override { return {"Unlocked"}; }
  double GetCategoryValue(int /*category*/) const override { return isUnlocked_; }
  std::string GetDescription(int category, double value) const override;

 private:
  std::int32_t index_ = 0;
  bool isUnlocked_ = false;
  MachineChainData *next_ = nullptr, *previous_ = nullptr;  // assets, which live as long as this one
};

/// Machines that each work on what the one before has made. Once all of them are unlocked, so is the next
/// chain.
class MachineChainData : public MachineGroupData {
  DESCRIBED(MachineChainData, MachineGroupData)

 public:
  std::string Key() const override { return "MachineChainData" + guid; }
  /// The machine from which its goods come; null when it has none that runs.
  MachineData* OutputMachineData() const;
};
