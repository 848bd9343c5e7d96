#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "app/assets/AssetEntry.h"
#include "engine/content/Asset.h"

namespace Zumo::AssetManager {

/// An address that leads to another entry in each world.
struct AssetVariant {
  DESCRIBED(AssetVariant)

  AssetAddress address;
  std::vector<std::string> variants;  // ids of entries, by the index of the world

  const AssetAddress& Address() const { return address; }
  const std::vector<std::string>& Variants() const { return variants; }
  /// The first one for worlds that have none of their own.
  const std::string& Get(std::int32_t variantIndex) const;
};

class AssetVariants : public engine::Asset {
  DESCRIBED(AssetVariants, engine::Asset)

 public:
  std::vector<AssetVariant> variants;
  const std::vector<AssetVariant>& Variants() const { return variants; }

  std::vector<AssetAddress> Addresses() const;
  /// Each with the id of the entry to which it leads in that world.
  std::vector<std::pair<AssetAddress, std::string>> GetAddresses(std::int32_t variantIndex) const;
  /// Null for an unknown id.
  const AssetVariant* GetVariant(std::string_view id) const;
};

}  // namespace Zumo::AssetManager

using Zumo::AssetManager::AssetVariants;
