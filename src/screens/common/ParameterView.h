#pragma once
#include "model/idle/IParameter.h"
#include "ui/framework/LifeCycleView.h"

namespace Corvane {

/// Shows one number of the idle model.
class ParameterView : public LifeCycleView<Idle::IParameter> {
  DESCRIBED(ParameterView, LifeCycleView<Idle::IParameter>)

 public:
  /// A figure for each second, for a minute.
  SecuredDouble ValueX60() const { return Data() ? Data()->Value() * 60 : SecuredDouble(0); }

  void Setup(const engine::Value& data) override;
  void TearDown() override;
  void TriggerChangeAll() { TriggerChanged(FlagAll); }

 private:
  void OnParameterChanged(Idle::IParameter& parameter);
};

}  // namespace Corvane
