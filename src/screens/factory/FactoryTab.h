#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Opens the sheet of the factory, or closes it.
class FactoryTab : public engine::Component {
  DESCRIBED(FactoryTab, engine::Component)

 public:
  engine::Ref<engine::SceneObject> on, off;  // how the tab looks while the sheet is open, and else
  engine::Ref<engine::SceneObject> badge;    // only there while the player can pay for something on it

  void Press();

  void OnEnable() override { StartRoutine(RefreshBadge()); }
  void OnFrame() override;

 private:
  engine::Routine RefreshBadge();
};
