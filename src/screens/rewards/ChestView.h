#pragma once
#include "progression/Chest.h"
#include "screens/common/VideoPayment.h"
#include "ui/framework/LifeCycleView.h"
#include "utility/runtime/EventType.h"

namespace Corvane {
class CurrencySpending;
}

/// A button that opens a chest: one from the stock, or the next one, once it has come and is paid for.
class CommonChestView : public Corvane::LifeCycleView<Chest> {
  DESCRIBED(CommonChestView, Corvane::LifeCycleView<Chest>)

 public:
  engine::Ref<Corvane::CurrencySpending> currencySpending;  // takes the diamonds; may be none
  Mediation::RewardType adType{};                           // not read: all chests have one placement

  bool IsTimer() const { return Data() && Data()->RemainingTime() > 0; }
  bool CanClaim() const;
  /// "24 - 42"
  static std::string CardCount(const Chest& chest);
  std::string Cards() const;  // with the word
  bool ChestNumGreaterThanZero() const { return Data() && Data()->ChestNum() > 0; }

  // ---- what a press brings now; one of them holds
  bool OffersOpening() const { return ChestNumGreaterThanZero() || (IsNext() && IsFree()); }
  bool OffersDiamonds() const { return IsNext() && Data()->RequireGem(); }
  bool OffersVideo() const { return IsNext() && !Data()->RequireGem() && !IsFree(); }
  bool OffersLater() const { return !ChestNumGreaterThanZero() && IsTimer(); }

  virtual void Click() = 0;
  void OpenAvailableChest();
  void OnSpendFailed();
  void RefreshUI() { TriggerChanged(FlagStatic); }

  void OnEnable() override;
  void OnDisable() override;

 protected:
  virtual bool IsFree() const { return false; }
  void ClaimForVideo();
  void SayWhen() const;
  void Listen(bool listen) override;

 private:
  bool IsNext() const { return Data() && !ChestNumGreaterThanZero() && !IsTimer(); }
  void Resume();
  void StopCountdown();
  engine::Routine CountDown();
  void OnChanged() { TriggerChanged(FlagUpgrade); }
  void OnAllReceived();
  void OnAvailability(Corvane::EventType /*event*/, const engine::Value& /*data*/) { OnChanged(); }

  VideoPayment video_;
  engine::RoutineHandle countdown_;
};

/// For chests that cost diamonds, or a video if they have no price.
class ChestView : public CommonChestView {
  DESCRIBED(ChestView, CommonChestView)

 public:
  void Click() override;
};

/// For the one that costs nothing the first time, and a video later.
class FreeChestView : public CommonChestView {
  DESCRIBED(FreeChestView, CommonChestView)

 public:
  bool ShowRVButton() const;
  bool NoInternet() const;

  void Click() override;
  const engine::Type& DataType() const override { return engine::TypeOf<::FreeChest>(); }

 protected:
  bool IsFree() const override { return Free()->ShouldHideAdsIcon(); }

 private:
  ::FreeChest* Free() const { return static_cast<::FreeChest*>(Data()); }
};
