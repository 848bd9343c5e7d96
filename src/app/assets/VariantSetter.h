#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "app/assets/VariantOverrider.h"
#include "model/values/ReflectionTarget.h"
#include "utility/runtime/ObjectExtensions.h"

namespace Varnook::Variant {

class VariantSetter;

/// A look that goes into a member of some object.
struct VariantSetEntry {
  DESCRIBED(VariantSetEntry)

  std::string key;
  ElbrinExtra::DataArchitecture::SingleReflectionTarget target;

  /// Without a setter the look that counts for everybody is taken.
  void Set(VariantSetter* setter) const;
};

/// Makes objects look as the variants say, again after every change of those.
class VariantSetter : public engine::Component {
  DESCRIBED(VariantSetter, engine::Component)

 public:
  struct SelfSettings {
    DESCRIBED(SelfSettings)
    bool setOnEnable = true;
    bool bypassOverriders = false;
  };
  SelfSettings settings;
  std::vector<VariantSetEntry> entries;

  void Set();
  /// From the overriders on its object and above it, the nearest first, or else from the manager.
  const VariantEntry* GetCurrentEntry(std::string_view key);
  const std::vector<engine::Ref<VariantOverrider>>& ParentOverriders();
  void RefreshParentOverriders() { parentOverriders_.reset(); }

  /// Those at work: one may set off another. Messages name the last.
  static std::vector<engine::Ref<VariantSetter>>& SettersStack();
  static void PushSetter(VariantSetter* setter);
  static void PopSetter(VariantSetter* setter);
  static VariantSetter* CurrentSetter();
  static void CurrentSetterLog(std::string_view content, bool error);

  void OnEnable() override;
  void OnDisable() override;

 private:
  ElbrinExtra::ObjectExtensions::CachedList<VariantOverrider> parentOverriders_;
};

}  // namespace Varnook::Variant
