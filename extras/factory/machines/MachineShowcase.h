#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class MachineGeneration;

/// Shows the works of all machines side by side, for those who build them.
class MachineShowcase : public engine::Component {
  DESCRIBED(MachineShowcase, engine::Component)

 public:
  struct Chain {
    DESCRIBED(Chain)
    engine::Ref<MachineGeneration> gen1, gen2, gen3;
  };
  struct PreprocessingMachine {
    DESCRIBED(PreprocessingMachine)
    Chain chain1, chain2;
  };
  struct ProcessingMachine {
    DESCRIBED(ProcessingMachine)
    Chain chain1, chain2, chain3;
  };
  PreprocessingMachine debarkingMachine;
  ProcessingMachine cantingMachine, resawingMachine, sandingMachine;
};
