#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class PeelingMachineCarrier;
class PeelingMachineSawBlade;

/// Where a peeled log is sawn in two, and the carriage on which it lies then.
class PeelingMachineCuttingBoard : public engine::Component {
  DESCRIBED(PeelingMachineCuttingBoard, engine::Component)

 public:
  using Action = std::function<void()>;

  engine::Ref<PeelingMachineSawBlade> sawBlade;
  engine::Ref<PeelingMachineCarrier> carrier;

  PeelingMachineSawBlade* SawBlade() const { return sawBlade.Get(); }
  PeelingMachineCarrier* Carrier() const { return carrier.Get(); }
  void Cut(Action action);
  void SlideCarrierToTheEnd(Action action);

  void OnStart() override;

 private:
  void HandleOnReachedTheEnd();

  Action onShipped_;
};
