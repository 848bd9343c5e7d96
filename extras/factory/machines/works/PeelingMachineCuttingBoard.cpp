#include "factory/machines/works/PeelingMachineCuttingBoard.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/works/PeelingMachineCarrier.h"
#include "factory/machines/works/PeelingMachineSawBlade.h"

DESCRIBE(PeelingMachineCuttingBoard) {
  type.Field<&PeelingMachineCuttingBoard::sawBlade>("sawBlade");
  type.Field<&PeelingMachineCuttingBoard::carrier>("carrier");
}

void PeelingMachineCuttingBoard::OnStart() {
  carrier->OnReachedTheEnd.Set<&PeelingMachineCuttingBoard::HandleOnReachedTheEnd>(this);
}

void PeelingMachineCuttingBoard::Cut(Action action) {
  carrier->Pause();
  sawBlade->Cut(std::move(action));
}

void PeelingMachineCuttingBoard::SlideCarrierToTheEnd(Action action) {
  onShipped_ = std::move(action);
  carrier->Run();
  carrier->AttachCarrierToGear();
}

void PeelingMachineCuttingBoard::HandleOnReachedTheEnd() {
  const Action action = onShipped_;  // it may send the carriage again
  if (action) action();
}
