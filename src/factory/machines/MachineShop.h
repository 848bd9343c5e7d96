#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class Machine;
class MachineData;
namespace Corvane {
class SubViewList;
}
namespace Corvane::Idle {
class World;
}
namespace engine {
class Text;
}

/// A plain sheet for the machine that the player taps: it sells the machine, or the upgrades of one that he
/// has. It stands behind the interface and catches what nothing else does.
class MachineShop : public engine::Component, public engine::IPointerClickHandler {
  DESCRIBED(MachineShop, engine::Component)

 public:
  engine::Ref<engine::SceneObject> sheet;
  engine::Ref<engine::Text> title;
  engine::Ref<Corvane::SubViewList> upgrades;
  engine::Ref<engine::SceneObject> machineRow;  // of the kind of ui/upgrade-row

  void Show(MachineData* machine);
  void Close() { Show(nullptr); }
  void BuyMachine();

  void OnPointerClick(const engine::PointerEvent& event) override;
  void OnFrame() override;

 private:
  Corvane::Idle::World* World() const;
  void Refresh();
  engine::Ref<MachineData> machine_;
};
