#pragma once
#include "ui/framework/ISpendable.h"

class MachineData;

/// Buys a machine, or rather the next one of its group, whichever of them is paid.
class MachineUnlocker : public engine::Object, public Corvane::ISpendable {
  DESCRIBED(MachineUnlocker, engine::Object, Corvane::ISpendable)

 public:
  explicit MachineUnlocker(MachineData& machine) : machine_(machine) {}
  MachineData* Machine() const { return &machine_; }
  bool CanSpend() const;

  SecuredDouble Cost() const override;
  void OnSpent() override;

 private:
  MachineData& machine_;  // an asset
};
