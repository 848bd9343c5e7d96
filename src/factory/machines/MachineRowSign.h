#pragma once
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"

class MachineChainData;

/// The sign of the machines that stand side by side in all lines. It is there once the factory has room for
/// one of them, and lower when one stands behind it.
class MachineRowSign : public WorldSub {
  DESCRIBED(MachineRowSign, engine::Component)

 public:
  engine::Ref<engine::SceneObject> visiblity;
  std::int32_t chainRowIndex = 0;  // their place in the lines
  float lowered = 0.6f;            // metres

  void RefreshVisibility();

  void OnEnable() override;
  void OnDisable() override;

 private:
  std::vector<engine::Ref<MachineChainData>> lines_;
};
