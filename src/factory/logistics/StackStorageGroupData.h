#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/life/AWorldManager.h"

class AStorageCapacityModifier;
class StackStorageData;
namespace engine {
class Sprite;
}

/// The storages of one kind.
class StackStorageGroupData : public AWorldManager {
  DESCRIBED(StackStorageGroupData, AWorldManager)

 public:
  std::string guid;
  std::string displayName;  // a key of the localized texts, or the name itself
  engine::Ref<engine::Sprite> icon;
  AssetSelector iconSelector;
  std::vector<engine::Ref<StackStorageData>> storageDatas;
  engine::Ref<AStorageCapacityModifier> capacityModifier;
  bool keepOnPrestige = false;

  std::string DisplayName() const;
  engine::Sprite* Icon() const;
  std::string Key() const override { return "StackStorageGroupData" + guid; }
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
