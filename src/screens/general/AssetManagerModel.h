#pragma once
#include <memory>
#include <string>
#include <vector>

#include "app/assets/AssetGroup.h"
#include "app/assets/AssetManager.h"
#include "ui/framework/SubViewList.h"

/// What of some entries is there.
struct AssetCounts {
  std::int32_t total = 0, loaded = 0, nonNull = 0, addressable = 0, loadedAddressable = 0;

  explicit AssetCounts(const std::vector<engine::Ref<AssetEntry>>& entries);
  /// "3 / 5"
  static std::string Of(std::int32_t loaded, std::int32_t total);
};

/// What the catalogue of assets holds, for a developer to see.
class AssetManagerModel : public engine::Object {
  DESCRIBED(AssetManagerModel, engine::Object)

 public:
  AssetManagerModel();

  engine::Ref<::AssetManager> Manager;
  std::vector<engine::Ref<AssetGroup>> Groups;   // by name
  std::vector<engine::Ref<AssetEntry>> Entries;  // of all groups, as they stand in the catalogue

  std::int32_t TotalGroups() const { return static_cast<std::int32_t>(Groups.size()); }
  std::int32_t LoadedGroups() const;
  std::int32_t TotalEntries() const { return AssetCounts(Entries).total; }
  std::int32_t LoadedEntries() const { return AssetCounts(Entries).loaded; }
  std::int32_t NonNullEntries() const { return AssetCounts(Entries).nonNull; }
  std::int32_t AddressableEntries() const { return AssetCounts(Entries).addressable; }
  std::int32_t LoadedAddressableEntries() const { return AssetCounts(Entries).loadedAddressable; }
  std::string GroupCounts() const { return AssetCounts::Of(LoadedGroups(), TotalGroups()); }
  std::string EntryCounts() const { return AssetCounts::Of(LoadedEntries(), TotalEntries()); }
  std::shared_ptr<Corvane::SimpleSubViewListData<AssetGroup>> GroupsData() const;
};
