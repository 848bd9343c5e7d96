#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "app/assets/VariantConfig.h"
#include "engine/scene/Component.h"

namespace Varnook::Variant {

/// Gives the setters on its object and below it a look of their own.
class VariantOverrider : public engine::Component {
  DESCRIBED(VariantOverrider, engine::Component)

 public:
  bool includeDefault = false;  // what it does not know comes from the default,
  bool includeCurrent = false;  // or from all that counts for everybody
  engine::Ref<VariantConfig> config;
  std::vector<engine::Ref<VariantConfig>> extraConfigs;  // above `config`, the highest last

  VariantConfig* MainConfig() const { return config.Get(); }
  void SetMainConfig(VariantConfig* cfg) { config = cfg; }
  const std::vector<engine::Ref<VariantConfig>>& ExtraConfigs() const { return extraConfigs; }
  /// In place of all that it had. Setters follow when they are triggered.
  void SetConfig(VariantConfig* cfg);
  /// The same, and they follow at once.
  void Wear(VariantConfig* cfg);
  std::vector<VariantConfig*> GetStack_TopDown() const;

  using Overriders = std::span<const engine::Ref<VariantOverrider>>;
  /// The first that one of them has, in their order; null for an unknown key.
  static const VariantEntry* GetEntry(std::string_view key, Overriders overriders);
  static engine::Value Get(std::string_view key, Overriders overriders);
  /// See VariantEntry::GetValue.
  template <class T> static auto Get(std::string_view key, Overriders overriders) {
    return ValueOf<T>(GetEntry(key, overriders));
  }

  /// They look for their overriders again.
  void RefreshChildSetters();
  void TriggerChildSetters();

  void OnWake() override { RefreshChildSetters(); }
};

}  // namespace Varnook::Variant
