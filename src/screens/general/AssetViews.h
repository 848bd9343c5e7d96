#pragma once
#include "screens/general/AssetManagerModel.h"

namespace engine {
class Sprite;
}

/// One entry of the catalogue, with its picture.
class AssetEntryView : public Corvane::LifeCycleView<AssetEntry> {
  DESCRIBED(AssetEntryView, Corvane::LifeCycleView<AssetEntry>)

 public:
  std::string DisplayName() const;
  /// The class of what is loaded, or "NULL".
  std::string AssetType() const;
  /// A face stands for what is no picture, and another one for what is not there.
  engine::Sprite* Preview() const;
  void Load();
  void Release();

 protected:
  void Listen(bool listen) override;

 private:
  void OnEntryLoaded(AssetEntry*, bool) { TriggerChanged(-1); }
};

/// A group of the catalogue, whose entries can be looked at one after the other.
class AssetGroupView : public Corvane::LifeCycleView<AssetGroup> {
  DESCRIBED(AssetGroupView, Corvane::LifeCycleView<AssetGroup>)

 public:
  engine::Ref<AssetEntryView> entryView;

  std::vector<engine::Ref<AssetEntry>> Entries;  // by path
  /// Null in a group without entries.
  AssetEntry* Current() const;
  std::string DisplayName() const { return Data() ? Data()->Name() : ""; }
  std::int32_t TotalEntries() const { return AssetCounts(Entries).total; }
  std::int32_t LoadedEntries() const { return AssetCounts(Entries).loaded; }
  std::int32_t NonNullEntries() const { return AssetCounts(Entries).nonNull; }
  std::int32_t AddressableEntries() const { return AssetCounts(Entries).addressable; }
  std::string EntryCounts() const { return AssetCounts::Of(LoadedEntries(), TotalEntries()); }

  void NextEntry() { Step(1); }
  void PreviousEntry() { Step(-1); }
  void ReloadEntryView();
  void Load();
  void Release();

 protected:
  void SetData(const engine::Value& data) override;
  void Listen(bool listen) override;

 private:
  void Step(int by);
  void OnEntryLoaded(AssetEntry*, bool) { TriggerChanged(-1); }

  std::size_t currentIndex_ = 0;
};

/// The whole catalogue.
class AssetManagerView : public Corvane::LifeCycleView<AssetManagerModel> {
  DESCRIBED(AssetManagerView, Corvane::LifeCycleView<AssetManagerModel>)

 protected:
  void Listen(bool listen) override;

 private:
  void OnEntryLoaded(AssetEntry*, bool) { TriggerChanged(-1); }
};
