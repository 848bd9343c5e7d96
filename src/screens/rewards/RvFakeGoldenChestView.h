#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"
#include "screens/common/VideoPayment.h"
#include "ui/framework/IDataProvider.h"

class RVFakeGoldenChest;
namespace Corvane {
class CurrencySpending;
class Switcher;
}  // namespace Corvane

/// Opens the chest of the current world that costs some videos: a box is checked for each that was watched.
class RvFakeGoldenChestView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(RvFakeGoldenChestView, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<engine::SceneObject> checkBoxContainer;
  engine::Ref<Corvane::Switcher> checkBoxTemplate;
  engine::Ref<Corvane::CurrencySpending> currencySpending;  // by default the one below it, if any

  RVFakeGoldenChest* Chest() const;
  bool CanClaim() const;
  bool IsRewardActive() const;
  bool IsServerTimeSynced() const;
  bool ShouldShowCheckBoxes() const { return IsRewardActive() || !IsServerTimeSynced(); }
  /// A video is what it takes now.
  bool OffersVideo() const { return ShouldShowCheckBoxes() && !CanClaim(); }
  /// Diamonds take the place of the videos.
  bool OffersDiamonds() const { return IsRewardActive() && !CanClaim(); }
  double RemainingTime() const;  // below 0 once it is over

  /// Shows a video for one more box.
  void Watch();
  void OnRVCompleted();
  void Claim();

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  /// "default", "progress"
  const std::vector<std::string>& BindingFilters() const override;

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Connect();
  void Disconnect();
  void OnWorldSwitched();
  void OnClaimed();
  void OnSpendFailed();
  void Resume();
  void RefreshCheckBoxes();

  mutable engine::Ref<RVFakeGoldenChest> chest_;
  std::vector<engine::Ref<Corvane::Switcher>> checkBoxes_;
  VideoPayment video_;
  engine::RoutineHandle refresh_;
};
