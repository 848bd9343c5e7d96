#pragma once
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "app/assets/AssetEntry.h"
#include "engine/content/Asset.h"

namespace Zumo::AssetManager {

/// Assets that come and go together.
class AssetGroup : public engine::Asset {
  DESCRIBED(AssetGroup, engine::Asset)

 public:
  std::vector<std::shared_ptr<AssetEntry>> entries;
  const std::vector<std::shared_ptr<AssetEntry>>& Entries() const { return entries; }
  std::vector<AssetAddress> Addresses() const;
  /// Null for an unknown id.
  AssetEntry* Find(std::string_view id) const;

  bool Loaded() const { return isLoaded_; }
  bool Loading() const { return isLoading_; }
  engine::Event<AssetGroup*> OnLoaded;

  using Completion = std::function<void(AssetGroup*)>;
  /// Brings every entry that is missing. `onComplete` comes when all have come, even if somebody has released
  /// one of them meanwhile, or a second later when they are there already.
  void Load(Completion onComplete = {});
  /// At once, whoever else uses it.
  void Release();

  /// The beginning of its life, before anybody uses it.
  void Wakeup();
  void Check(const engine::ContentCheck& check) const override;

 private:
  void OnEntryLoaded(AssetEntry*, bool loaded);
  bool HasAll() const;

  bool isLoaded_ = false, isLoading_ = false;
  std::vector<Completion> waiting_;
};

}  // namespace Zumo::AssetManager

using Zumo::AssetManager::AssetGroup;
