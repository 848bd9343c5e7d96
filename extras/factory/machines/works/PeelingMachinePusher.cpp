#include "factory/machines/works/PeelingMachinePusher.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/works/PrimitiveMachineJoint.h"

DESCRIBE(PeelingMachinePusher) {
  type.Field<&PeelingMachinePusher::joint1>("joint1");
  type.Field<&PeelingMachinePusher::joint2>("joint2");
  type.Field<&PeelingMachinePusher::Duration>("Duration");
}

void PeelingMachinePusher::Push(std::function<void()> action) {
  joint1->LerpToOne(Duration / 2, [this, action = std::move(action)] {
    joint1->LerpToZero(Duration);
    if (action) action();
  });
  joint2->LerpToOne(Duration / 2, [this] { joint2->LerpToZero(Duration); });
}

void PeelingMachinePusher::ResetToDefault() {
  joint1->SetLerpValue(0);
  joint2->SetLerpValue(0);
}
