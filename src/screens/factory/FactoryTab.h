#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Opens the sheet of the factory, or closes it.
class FactoryTab : public engine::Component {
  DESCRIBED(FactoryTab, engine::Component)

 public:
  engine::Ref<engine::SceneObject> on, off;  // how the tab looks while the sheet is open, and else

  void Press();

  void OnFrame() override;
};
