/*
 * Keeps, for each address, the ids of the entries that it means in the different worlds, and
 * searches that list from front to back. An address is turned into an id here, while finding the
 * entry is left to the AssetManager.
 */
#include "app/assets/AssetVariants.h"

#include <algorithm>

#include "engine/reflect/Describe.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetVariant) {
  type.Field<&AssetVariant::address>("address");
  type.Field<&AssetVariant::variants>("variants");
}
DESCRIBE(AssetVariants) { type.Field<&AssetVariants::variants>("variants"); }

const std::string& AssetVariant::Get(std::int32_t variantIndex) const {
  // The cast makes a negative index huge, so it fails the range test like one past the end. With
  // two ids, 1 gives the second, while 2 and -1 give the first. With no ids, at(0) throws
  // std::out_of_range.
  const auto index = static_cast<std::size_t>(variantIndex);
  return index < variants.size() ? variants[index] : variants.at(0);
}

std::vector<AssetAddress> AssetVariants::Addresses() const {
  std::vector<AssetAddress> addresses;
  for (const AssetVariant& variant : variants) addresses.push_back(variant.address);
  return addresses;
}

std::vector<std::pair<AssetAddress, std::string>> AssetVariants::GetAddresses(
    std::int32_t variantIndex) const {
  std::vector<std::pair<AssetAddress, std::string>> addresses;
  for (const AssetVariant& variant : variants) {
    addresses.emplace_back(variant.address, variant.Get(variantIndex));
  }
  return addresses;
}
const AssetVariant* AssetVariants::GetVariant(std::string_view id) const {
  const auto found = std::find_if(variants.begin(), variants.end(),
                                  [id](const AssetVariant& variant) { return variant.address.id == id; });
  return found == variants.end() ? nullptr : &*found;
}

}  // namespace Zumo::AssetManager
