#pragma once
#include <optional>
#include <string>

#include "commerce/orders/Customer.h"
#include "ui/framework/LifeCycleView.h"
#include "workshop/ConstructionOrder.h"

/// Somebody who wants a house: what it takes, and what he pays.
class ConstructionOrderView : public Corvane::LifeCycleView<ConstructionOrder> {
  DESCRIBED(ConstructionOrderView, Corvane::LifeCycleView<ConstructionOrder>)

 public:
  // ---- who
  ::Customer* Customer() const { return Data() ? Data()->Customer() : nullptr; }
  std::optional<std::string> CustomerSpeech() const;

  // ---- what
  ::Blueprint* Blueprint() const { return Data() ? Data()->Blueprint() : nullptr; }
  std::shared_ptr<Construction> MatchingConstruction() const;
  /// The player has its blueprint.
  bool IsUnlocked() const;
  bool IsInfoGreyed() const { return !IsUnlocked(); }
  std::optional<std::string> DisplayName() const;
  engine::Sprite* DisplayIcon() const;
  std::int32_t StarCount() const;
  double TotalBuildTime() const { return Data() ? Data()->GetActualTotalDuration() : 1; }  // seconds
  double TotalCost_Timbrex() const { return TotalCost(ResourceType::Timbrex); }
  double TotalCost_Nail() const { return TotalCost(ResourceType::Nail); }
  double TotalCost_Paint() const { return TotalCost(ResourceType::Paint); }
  // In stock, or built in.
  double TotalHas_Timbrex() const { return TotalHas(ResourceType::Timbrex); }
  double TotalHas_Nail() const { return TotalHas(ResourceType::Nail); }
  double TotalHas_Paint() const { return TotalHas(ResourceType::Paint); }
  bool HasEnough_Timbrex() const { return TotalHas_Timbrex() >= TotalCost_Timbrex(); }
  bool HasEnough_Nail() const { return TotalHas_Nail() >= TotalCost_Nail(); }
  bool HasEnough_Paint() const { return TotalHas_Paint() >= TotalCost_Paint(); }

  // ---- for what
  float Chance_Diamond() const;
  float Chance_FreeChest() const;
  float Chance_PremiumChest() const;
  float Chance_BizChest() const;
  SecuredDouble Reward_Cash() const { return Data() ? Data()->CashReward() : SecuredDouble(0); }
  SecuredDouble Reward_Reputation() const { return Data() ? Data()->ReputationReward() : SecuredDouble(0); }
  SecuredDouble Reward_Diamond() const;
  std::int32_t Reward_FreeChest() const { return Chance_FreeChest() > 0; }
  std::int32_t Reward_PremiumChest() const { return Chance_PremiumChest() > 0; }
  std::int32_t Reward_BizChest() const { return Chance_BizChest() > 0; }

  // ---- how it stands
  bool IsAccepted() const { return Data() && Data()->IsAccepted; }
  bool IsRejected() const { return Data() && Data()->IsRejected; }
  bool IsPending() const { return Data() && Data()->IsPending(); }
  bool ShowBuildProgress() const { return IsAccepted() && !IsFlashTimeUp(); }
  // Some are in a hurry. Times are in seconds.
  bool IsFlashOrder() const { return Data() && Data()->IsFlash; }
  bool IsFlashTimeUp() const { return Data() && Data()->IsFlashTimeUp; }
  SecuredDouble FlashTimeLimit() const { return Data() ? Data()->FlashTimeLimit() : SecuredDouble(0); }
  SecuredDouble FlashRemainTime() const { return Data() ? Data()->FlashRemainTime() : SecuredDouble(0); }
  SecuredDouble FlashPendingTime() const { return Data() ? Data()->FlashPendingTime() : SecuredDouble(0); }
  float FlashTimeRatio() const;

  // ---- what the player can do
  bool HasButtons() const { return IsPending(); }
  bool HasButton_Accept() const { return !IsAccepted(); }
  bool HasButton_Reject() const { return false; }
  bool HasButton_Claim() const { return false; }
  bool HasButton_Cancel() const { return false; }
  /// Nobody can build what he has no blueprint of.
  bool OffersAccept() const { return IsPending() && IsUnlocked(); }
  bool MissesBlueprint() const { return IsPending() && !IsUnlocked(); }

  void OnAcceptPressed();
  void OnRejectPressed();
  void OnCancelPressed();
  void OnClaimPressed();
  /// Shows the pieces of its blueprint.
  void ShowBlueprint();
  void ReSetup(const engine::Value& order);

  /// "default"
  const std::vector<std::string>& BindingFilters() const override { return IDataProvider::BindingFilters(); }
  void OnDestroy() override { TearDown(); }

 protected:
  void Listen(bool listen) override;

 private:
  double TotalCost(ResourceType resource) const;
  double TotalHas(ResourceType resource) const;
  void OnStateChanged(ConstructionOrder& /*order*/) { TriggerChanged(FlagAll); }
  void OnResourceChanged(ResourceType /*resource*/, double /*amount*/) { TriggerChanged(FlagAll); }
};
