#pragma once
#include "factory/machines/MachineSheetData.h"
#include "outdoor/OutdoorSheetData.h"
#include "ui/framework/sheets/Sheet.h"

namespace Corvane {

class SubViewList;

/// The sheet of the factory: the machines that can come next, the packer, and all that drives between them.
class TransporterSheet : public Sheet<TransporterSheetData> {
  DESCRIBED(TransporterSheet, Sheet<TransporterSheetData>)

 public:
  engine::Ref<SubViewList> machines, packer, vehicles;

  /// The cheapest ones that can be bought now, at most two.
  static std::vector<::MachineData*> ForSale();
  /// What makes the packer better, which stands in no line of machines.
  static std::vector<Idle::Upgradable*> UpgradesOfPacker();

  void Setup(const engine::Value& data) override;
  void TearDown() override;

 private:
  void OfferMachines();
  void FollowMachines(bool follow);
};

/// A machine for sale. It leads to the machine's own sheet.
class MachineOfferView : public LifeCycleView<MachineSheetData> {
  DESCRIBED(MachineOfferView, LifeCycleView<MachineSheetData>)

 public:
  std::string IncomeText() const;  // "+370k a minute"
  void Show();

 protected:
  void Listen(bool listen) override;

 private:
  void OnEarningChanged(Idle::IParameter& /*earning*/) { TriggerChanged(FlagUpgrade); }
};

}  // namespace Corvane
