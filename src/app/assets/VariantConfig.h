#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/scene/SceneObject.h"
#include "model/values/ParamBundle.h"

namespace Varnook::Variant {

/// How something looks: a colour, a sprite, a template ... under a key.
struct VariantEntry {
  DESCRIBED(VariantEntry)

  std::string key;
  ElbrinExtra::DataArchitecture::ParamBundle value{true};

  engine::Value GetValue() const { return value.GetValue(); }
  /// The value when it is a T. For a class that is a T*, which may be a component of a template in the value;
  /// otherwise an optional.
  template <class T> auto GetValue() const {
    const engine::Value now = GetValue();
    if constexpr (std::is_polymorphic_v<T>) {
      if (T* fit = now.To<T>()) return fit;
      if constexpr (!std::is_same_v<T, engine::SceneObject>) {
        if (auto* object = now.To<engine::SceneObject>()) return object->Get<T>();
      }
      return static_cast<T*>(nullptr);
    } else {
      const T* same = now.As<T>();
      return same ? std::optional<T>(*same) : std::nullopt;
    }
  }
};

/// VariantEntry::GetValue for an entry that may be missing.
template <class T> auto ValueOf(const VariantEntry* entry) {
  return entry ? entry->GetValue<T>() : VariantEntry{{}, {}}.GetValue<T>();
}

/// The look of a world, or of a part of the interface.
class VariantConfig : public engine::Asset {
  DESCRIBED(VariantConfig, engine::Asset)

 public:
  std::vector<VariantEntry> entries;
  const std::vector<VariantEntry>& Entries() const { return entries; }

  /// Null for an unknown key. Of two entries with one key the later counts while the configuration is active,
  /// otherwise the earlier.
  const VariantEntry* FindEntry(std::string_view key) const;

  /// Puts it above all others, or takes it away.
  void QuickActivate(bool on);
  void Cache();
  void Uncache() { cachedEntries_.clear(); }
  /// By key; empty until they are cached.
  const std::unordered_map<std::string_view, const VariantEntry*>& CachedEntries() const {
    return cachedEntries_;
  }
  void Setup() { Cache(); }
  void TearDown() { Uncache(); }

 private:
  std::unordered_map<std::string_view, const VariantEntry*> cachedEntries_;
};

}  // namespace Varnook::Variant
