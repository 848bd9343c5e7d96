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

  /// Whether it says yes. One that nothing feeds may be far below 0.
  bool IsOn() const { return Data() && Data()->Value().True(); }

  /// A number of seconds, for people to read.
  std::string Time() const;

 protected:
  void Listen(bool listen) override;

 private:
  void OnParameterChanged(Idle::IParameter& parameter);
};

}  // namespace Corvane
