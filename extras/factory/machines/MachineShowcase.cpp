#include "factory/machines/MachineShowcase.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/MachineGeneration.h"

DESCRIBE(MachineShowcase::Chain) {
  type.Field<&Chain::gen1>("gen1");
  type.Field<&Chain::gen2>("gen2");
  type.Field<&Chain::gen3>("gen3");
}
DESCRIBE(MachineShowcase::PreprocessingMachine) {
  type.Field<&PreprocessingMachine::chain1>("chain1");
  type.Field<&PreprocessingMachine::chain2>("chain2");
}
DESCRIBE(MachineShowcase::ProcessingMachine) {
  type.Field<&ProcessingMachine::chain1>("chain1");
  type.Field<&ProcessingMachine::chain2>("chain2");
  type.Field<&ProcessingMachine::chain3>("chain3");
}
DESCRIBE(MachineShowcase) {
  type.Field<&MachineShowcase::debarkingMachine>("debarkingMachine");
  type.Field<&MachineShowcase::cantingMachine>("cantingMachine");
  type.Field<&MachineShowcase::resawingMachine>("resawingMachine");
  type.Field<&MachineShowcase::sandingMachine>("sandingMachine");
}
