#pragma once
#include "commerce/orders/Supervisor.h"
#include "ui/framework/ISpendable.h"

/// Unlocks a supervisor for diamonds, whatever his own currency is.
class SupervisorUnlocker : public engine::Object, public Corvane::ISpendable {
 public:
  explicit SupervisorUnlocker(::Supervisor& supervisor) : supervisor_(&supervisor) {}

  ::Supervisor* Supervisor() const { return supervisor_.Get(); }
  SecuredDouble Cost() const override { return supervisor_->UnlockCost(); }
  Corvane::Idle::Currency Currency() const override { return Corvane::Idle::Currency::Diamond; }
  void OnSpent() override { supervisor_->Unlock(); }

 private:
  engine::Ref<::Supervisor> supervisor_;
};
