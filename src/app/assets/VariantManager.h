#pragma once
#include <string_view>
#include <vector>

#include "app/assets/VariantConfig.h"
#include "engine/content/Asset.h"
#include "engine/object/Event.h"

namespace Varnook::Variant {

/// Says how things look now: configurations lie on each other, and the highest that knows a key counts. It is
/// content/VariantManager.yaml.
class VariantManager : public engine::Asset {
  DESCRIBED(VariantManager, engine::Asset)

 public:
  /// Null without such a file.
  static VariantManager* Instance();
  /// Nothing for a key that no configuration has.
  static engine::Value Get(std::string_view key);
  /// `VariantManager::Get<engine::Sprite>(key)`: see VariantEntry::GetValue.
  template <class T> static auto Get(std::string_view key) {
    return ValueOf<T>(Instance() ? Instance()->GetEntry(key) : nullptr);
  }

  engine::Ref<VariantConfig> defaultVariant;  // below all others
  VariantConfig* DefaultVariant() const { return defaultVariant.Get(); }
  const std::vector<engine::Ref<VariantConfig>>& Overridings() const { return overridings_; }

  /// Null for an unknown key.
  const VariantEntry* GetEntry(std::string_view key) const;
  /// One for each configuration that has the key, from the top down.
  std::vector<const VariantEntry*> GetEntries(std::string_view key) const;
  std::vector<VariantConfig*> GetConfigStack_TopDown() const;
  std::vector<VariantConfig*> GetConfigStack_BottomUp() const;

  /// Lays a configuration on the others or takes it away. One that lies there already moves only with
  /// `bringToTop`.
  void SetOverride(VariantConfig* va, bool ov, bool bringToTop);
  engine::Event<> OnVariantChanged;
  /// Raised after OnVariantChanged, for those who cannot wait for an instance.
  static engine::Event<>& OnVariantChanged_Static();

 private:
  std::vector<engine::Ref<VariantConfig>> overridings_;  // the highest last
};

}  // namespace Varnook::Variant
