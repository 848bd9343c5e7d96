#include "screens/common/YardHud.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "model/idle/FactoryParameters.h"

DESCRIBE(YardHud) {
  type.Field<&YardHud::world>("world");
  type.Field<&YardHud::income>("income");
}

void YardHud::AfterWorldSwitch() {
  world->SetWorld(World());
  income->TearDown();
  income->Setup(World() ? World()->Parameters()->ProcessEarning() : nullptr);
}
