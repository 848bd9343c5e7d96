#pragma once
#include <vector>

#include "screens/hud/OffererBase.h"
#include "ui/framework/IDataProvider.h"

class RightUITrigger;
class StackStorageData;
namespace Corvane::Idle {
class PowerUpFlashSales;
class PowerUpView;
class World;
}  // namespace Corvane::Idle

/// Offers a sale when the goods pile up. Who refuses it is left alone for a while.
class PowerUpFlashSalesOfferer : public OffererBase, public Corvane::IDataProvider {
  DESCRIBED(PowerUpFlashSalesOfferer, OffererBase, Corvane::IDataProvider)

 public:
  /// It is offered, or runs.
  bool IsShowing() const;
  bool ExceedThreshold() const { return exceedThreshold_; }
  /// For whoever knows whether there are videos: without any, nothing is offered.
  void OnAdsAvailable(bool available);

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }

 protected:
  float HidingDuration() override;
  bool StartOnAwake() const override { return false; }
  Corvane::Idle::PowerUp* PowerUp() const override;
  void ResetPowerUp() override;
  void Setup() override;
  void Teardown() override;
  void OnActivate() override;
  void OnDeactivate() override { Deny(); }
  void OnWorldSwitched() override;
  void OnShowUp() override;
  void OnHideAway() override;

 private:
  Corvane::Idle::PowerUpView& View() const;
  RightUITrigger& Trigger() const;
  void Follow();
  void Leave();
  void EvaluateStorages();
  void Offer();
  void Deny();
  void OnDenied();
  void EndDenial();
  void Notify() { TriggerChanged(1); }

  mutable engine::Ref<Corvane::Idle::PowerUpView> view_;
  mutable engine::Ref<RightUITrigger> trigger_;
  engine::Ref<Corvane::Idle::World> world_;
  engine::Ref<Corvane::Idle::PowerUpFlashSales> sale_;
  std::vector<engine::Ref<StackStorageData>> storages_;
  engine::RoutineHandle denial_;
  bool adsAvailable_ = false, exceedThreshold_ = false, denied_ = false, wasBelow_ = false;
};
