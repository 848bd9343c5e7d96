#pragma once
#include "model/idle/Upgradable.h"
#include "outdoor/ChopperGroupData.h"
#include "outdoor/PlanterGroupData.h"
#include "ui/framework/LifeCycleView.h"

namespace Corvane {

/// People of one trade. While they are shown, each hire is reported.
template <class T> class WorkerGroupView : public LifeCycleView<T> {
  DESCRIBED_TEMPLATE(WorkerGroupView, LifeCycleView<T>) {}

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

 protected:
  virtual void Report(std::int32_t count) const = 0;

 private:
  void Listen(bool listen) {
    if (!this->Data() || !this->Data()->HireCountUpgrade()) return;
    auto& hired = this->Data()->HireCountUpgrade()->OnUpgraded;
    hired.template Remove<&WorkerGroupView::OnHired>(this);
    if (listen) hired.template Add<&WorkerGroupView::OnHired>(this);
  }
  void OnHired(Idle::Upgradable& hired) {
    Report(hired.Value().AsInt());
    this->TriggerChanged(ALifeCycleView::FlagUpgrade);
  }
};

class ChopperView : public WorkerGroupView<ChopperGroupData> {
  DESCRIBED(ChopperView, WorkerGroupView<ChopperGroupData>)

 protected:
  void Report(std::int32_t count) const override;
};

class PlanterView : public WorkerGroupView<PlanterGroupData> {
  DESCRIBED(PlanterView, WorkerGroupView<PlanterGroupData>)

 protected:
  void Report(std::int32_t count) const override;
};

}  // namespace Corvane
