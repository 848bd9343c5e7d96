#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/life/AWorldManager.h"
#include "ui/framework/sheets/ISheetData.h"

class AStorageCapacityModifier;
class AStorageData;
namespace engine {
class Sprite;
}

/// The storages of one kind.
class AStorageGroupData : public AWorldManager, public Corvane::ISheetDataProvider {
  DESCRIBED(AStorageGroupData, AWorldManager, Corvane::ISheetDataProvider)

 public:
  std::string guid;
  engine::Ref<AStorageCapacityModifier> capacityModifier;
  bool keepOnPrestige = false;
  std::string displayName;  // a key of the localized texts, or the name itself
  engine::Ref<engine::Sprite> icon;
  AssetSelector iconSelector;

  virtual std::vector<AStorageData*> AStorageDatas() const = 0;
  virtual bool KeepOnPrestige() const { return keepOnPrestige; }
  std::string DisplayName() const;
  engine::Sprite* Icon() const;
  /// It has no sheet.
  std::shared_ptr<Corvane::ISheetData> SheetData() override { return nullptr; }

  std::string Key() const override { return "AStorageGroupData" + guid; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
};
