#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Zumo::AssetManager {

class AssetManager;
class AssetProvider;

/// Has the providers on its object and below it provide anew, when it is enabled or another world is shown.
class AssetProviderUpdater : public engine::Component {
  DESCRIBED(AssetProviderUpdater, engine::Component)

 public:
  bool updateOnEnable = false, updateOnVariant = false;
  std::vector<engine::Ref<AssetProvider>> providers;  // searched for on first use, unless a file names some

  const std::vector<engine::Ref<AssetProvider>>& Providers();
  void RecacheProviders() { providers.clear(); }
  void UpdateProviders();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnVariantChanged(AssetManager*, std::int32_t);
};

}  // namespace Zumo::AssetManager
