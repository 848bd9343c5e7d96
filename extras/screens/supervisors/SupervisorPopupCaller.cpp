#include "screens/supervisors/SupervisorPopupCaller.h"

#include "factory/machines/Machine.h"
#include "factory/machines/MachineData.h"
#include "screens/supervisors/SupervisorView.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(SupervisorPopupCaller) {
  type.Field<&SupervisorPopupCaller::enableNavigation>("enableNavigation");
  type.Method<&SupervisorPopupCaller::CallIt>("CallIt");
}

void SupervisorPopupCaller::CallIt() {
  const Machine* machine = ElbrinExtra::ObjectExtensions::AutoGetParentAndCache(this, machine_, true);
  const MachineData* data = machine ? machine->MachineData() : nullptr;
  if (data) SupervisorView::ShowPopupOf(data->Supervisor(), enableNavigation);
}
