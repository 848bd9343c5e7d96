#include "screens/factory/MachinePictures.h"

#include "app/world/Universe.h"
#include "app/world/WorldExtensions.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "factory/machines/MachineData.h"

DESCRIBE(MachinePictures) {}

/// Again and again: machines evolve, and each world has its own light.
engine::Routine MachinePictures::Ask() {
  for (;;) {
    if (const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld()) {
      for (const MachineData* machine : WorldExtensions::GetMainMachines(*world)) {
        if (const engine::Sprite* picture = machine->MachineIconBig()) picture->Drawing();
      }
    }
    co_await engine::Seconds(1);
  }
}
