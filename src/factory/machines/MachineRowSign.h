#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"

/// The sign of the machines that stand side by side in all lines. It is there as soon as the factory has room
/// for one of them.
class MachineRowSign : public WorldSub {
  DESCRIBED(MachineRowSign, engine::Component)

 public:
  engine::Ref<engine::SceneObject> visiblity;
  std::int32_t chainRowIndex = 0;  // their place in the lines

  void RefreshVisibility();

  void OnEnable() override { RefreshVisibility(); }
};
