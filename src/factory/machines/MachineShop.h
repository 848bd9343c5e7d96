#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class Machine;
class MachineData;
struct GameFinger;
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
/// has.
class MachineShop : public engine::Component {
  DESCRIBED(MachineShop, engine::Component)

 public:
  engine::Ref<engine::SceneObject> sheet;
  engine::Ref<engine::Text> title;
  engine::Ref<Corvane::SubViewList> upgrades;
  engine::Ref<engine::SceneObject> machineRow;  // of the kind of ui/upgrade-row

  void Show(MachineData* machine);
  void Close() { Show(nullptr); }
  void BuyMachine();

  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  void OnTap(const GameFinger& finger);
  Corvane::Idle::World* World() const;
  void Refresh();
  engine::Ref<MachineData> machine_;
};
