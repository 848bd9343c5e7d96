#pragma once
#include <string>

#include "app/assets/AssetSelector.h"
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

namespace Varnook::Variant {

/// Puts a copy of the template that counts now in the place of an object.
class VariantObjectReplacer : public engine::Component {
  DESCRIBED(VariantObjectReplacer, engine::Component)

 public:
  engine::Ref<engine::SceneObject> target;  // from then on, the copy
  std::string key;                          // of the variant that helps out when the selector has nothing
  AssetSelector templateSelector;
  engine::WiredEvent<> onReplaced;
  bool onAwake = false;  // once when it wakes, in place of each time it is enabled

  void Replace();
  void OnWake() override;
  void OnEnable() override;

 private:
  const engine::SceneObject* FindTemplate() const;
};

}  // namespace Varnook::Variant
