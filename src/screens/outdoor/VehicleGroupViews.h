#pragma once
#include "outdoor/ForestTruckGroupData.h"
#include "ui/framework/LifeCycleView.h"

namespace Corvane {

/// The vehicles of one route. It tells when they can do more.
template <class T> class VehicleGroupView : public LifeCycleView<T> {
  DESCRIBED_TEMPLATE(VehicleGroupView, LifeCycleView<T>) {}

 public:
  void Setup(const engine::Value& data) override {
    Listen(false);
    LifeCycleView<T>::Setup(data);
    Listen(true);
  }
  void TearDown() override {
    LifeCycleView<T>::TearDown();
    Listen(false);
  }

 private:
  void Listen(bool listen) {
    if (!this->Data()) return;
    this->Data()->OnUpgraded.template Remove<&VehicleGroupView::OnUpgraded>(this);
    if (listen) this->Data()->OnUpgraded.template Add<&VehicleGroupView::OnUpgraded>(this);
  }
  void OnUpgraded(Idle::Upgradable& /*upgradable*/) { this->TriggerChanged(ALifeCycleView::FlagUpgrade); }
};

class TruckView : public VehicleGroupView<ForestTruckGroupData> {
  DESCRIBED(TruckView, VehicleGroupView<ForestTruckGroupData>)
};

class TransporterView : public VehicleGroupView<AVehicleGroupData> {
  DESCRIBED(TransporterView, VehicleGroupView<AVehicleGroupData>)
};

}  // namespace Corvane
