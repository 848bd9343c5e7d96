/*
 * Makes a list of providers look up their assets afresh: on enabling, on a change of variant or on
 * request. The list is searched for below the owner when first needed, and kept until
 * RecacheProviders clears it.
 */
#include "app/assets/AssetProviderUpdater.h"

#include "app/assets/AssetManager.h"
#include "app/assets/AssetProvider.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetProviderUpdater) {
  type.Field<&AssetProviderUpdater::updateOnEnable>("updateOnEnable");
  type.Field<&AssetProviderUpdater::updateOnVariant>("updateOnVariant");
  type.Field<&AssetProviderUpdater::providers>("providers");
  type.Method<&AssetProviderUpdater::UpdateProviders>("UpdateProviders");
  type.Method<&AssetProviderUpdater::RecacheProviders>("RecacheProviders");
}

const std::vector<engine::Ref<AssetProvider>>& AssetProviderUpdater::Providers() {
  // Emptiness is the only mark of a list not yet searched, so an object without providers is
  // searched again at each call.
  if (providers.empty()) {
    const auto found = Owner().GetAllInChildren<AssetProvider>(true);
    providers.assign(found.begin(), found.end());
  }
  return providers;
}

void AssetProviderUpdater::UpdateProviders() {
  for (const auto& provider : Providers()) {
    if (provider) provider->ProvideAsset();
  }
}

void AssetProviderUpdater::OnEnable() {
  if (updateOnEnable) UpdateProviders();
  if (updateOnVariant) {
    AssetManager::Instance().OnVariantChanged.Set<&AssetProviderUpdater::OnVariantChanged>(this);
  }
}

void AssetProviderUpdater::OnDisable() {
  // Runs whatever the flag says, since updateOnVariant may have been switched off after OnEnable
  // subscribed.
  AssetManager::Instance().OnVariantChanged.Remove<&AssetProviderUpdater::OnVariantChanged>(this);
}

void AssetProviderUpdater::OnVariantChanged(AssetManager*, std::int32_t) {
  if (updateOnVariant) UpdateProviders();
}

}  // namespace Zumo::AssetManager
