#include "screens/general/AssetManagerModel.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

DESCRIBE(AssetManagerModel) {
  type.Property<&AssetManagerModel::TotalGroups>("TotalGroups");
  type.Property<&AssetManagerModel::LoadedGroups>("LoadedGroups");
  type.Property<&AssetManagerModel::TotalEntries>("TotalEntries");
  type.Property<&AssetManagerModel::LoadedEntries>("LoadedEntries");
  type.Property<&AssetManagerModel::NonNullEntries>("NonNullEntries");
  type.Property<&AssetManagerModel::AddressableEntries>("AddressableEntries");
  type.Property<&AssetManagerModel::LoadedAddressableEntries>("LoadedAddressableEntries");
  type.Property<&AssetManagerModel::GroupCounts>("GroupCounts");
  type.Property<&AssetManagerModel::EntryCounts>("EntryCounts");
  type.Property<&AssetManagerModel::GroupsData>("GroupsData");
}

AssetCounts::AssetCounts(const std::vector<engine::Ref<AssetEntry>>& entries) {
  for (const auto& entry : entries) {
    ++total;
    loaded += entry->Loaded();
    nonNull += !entry->IsNull();
    addressable += entry->addressable;
    loadedAddressable += entry->addressable && entry->Loaded();
  }
}

std::string AssetCounts::Of(std::int32_t loaded, std::int32_t total) {
  return engine::Format("{0} / {1}", loaded, total);
}

AssetManagerModel::AssetManagerModel()
    : Manager(&::AssetManager::Instance()), Groups(Manager->groups.begin(), Manager->groups.end()) {
  for (const auto& group : Groups) {
    for (const auto& entry : group->entries) Entries.emplace_back(entry.get());
  }
  std::stable_sort(Groups.begin(), Groups.end(),
                   [](const auto& a, const auto& b) { return a->Name() < b->Name(); });
}

std::int32_t AssetManagerModel::LoadedGroups() const {
  return static_cast<std::int32_t>(
      std::count_if(Groups.begin(), Groups.end(), [](const auto& group) { return group->Loaded(); }));
}

std::shared_ptr<Corvane::SimpleSubViewListData<AssetGroup>> AssetManagerModel::GroupsData() const {
  return engine::Make<Corvane::SimpleSubViewListData<AssetGroup>>(Groups);
}
