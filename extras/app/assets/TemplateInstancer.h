#pragma once
#include "app/assets/AssetSelector.h"
#include "engine/scene/Component.h"

namespace Zumo::AssetManager {

/// Holds a copy of a template of the catalogue: while it is enabled, or from its start on.
class TemplateInstancer : public engine::Component {
  DESCRIBED(TemplateInstancer, engine::Component)

 public:
  bool instanceOnEnable = false;
  AssetSelector selector;
  const AssetSelector& Selector() const { return selector; }
  engine::SceneObject* Instanced() const { return instanced_.Get(); }

  void OnEnable() override;
  void OnStart() override;
  void OnDisable() override;

 private:
  void Instance();
  engine::Ref<engine::SceneObject> instanced_;
};

}  // namespace Zumo::AssetManager
