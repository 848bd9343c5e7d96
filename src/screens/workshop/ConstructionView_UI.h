#pragma once
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "model/values/SecuredDouble.h"
#include "workshop/ConstructionView.h"

class ConstructionOrder;
class Order;
class WorkshopPictures;
namespace Corvane {
class SubViewList;
namespace Idle {
class World;
}
}  // namespace Corvane
namespace engine {
class Sprite;
}

/// The house under way: what stands, what is being built, and what the next parts take. Its buttons call what
/// the player can do about it.
class ConstructionView_UI : public ConstructionView {
  DESCRIBED(ConstructionView_UI, ConstructionView)

 public:
  /// Each with whether the stock covers it, after those before it.
  using PartsToPay = std::vector<std::pair<std::shared_ptr<ConstructionPart>, bool>>;

  engine::Ref<WorkshopPictures> pictures;
  engine::Ref<Corvane::SubViewList> partList;  // one row for each part

  /// The parts that the next press pays for; or just the first one, which is too dear.
  const PartsToPay& NextParts() const { return nextParts_; }

  // ---- the whole house
  std::optional<std::string> DisplayName() const;
  engine::Sprite* Picture() const;  // as far as it is built
  double TotalHas_Timbrex() const { return TotalHas(ResourceType::Timbrex); }
  double TotalHas_Nail() const { return TotalHas(ResourceType::Nail); }
  double TotalHas_Paint() const { return TotalHas(ResourceType::Paint); }
  double TotalCost_Timbrex() const { return TotalCost(ResourceType::Timbrex); }
  double TotalCost_Nail() const { return TotalCost(ResourceType::Nail); }
  double TotalCost_Paint() const { return TotalCost(ResourceType::Paint); }
  double TotalBuildTime() const { return Construction() ? Construction()->GetTotalDuration() : 0; }
  float TotalCurrentProgress() const;    // of 1
  float TotalReachableProgress() const;  // with the parts that could be paid now
  bool HasUnpaids() const;
  bool IsCompleted() const { return Construction() && Construction()->IsCompleted; }
  bool ShowCancelButton() const { return Construction() && Construction()->IsStarted; }
  /// Nobody gives up what is finished.
  bool OffersCancel() const { return ShowCancelButton() && !IsCompleted(); }

  // ---- what is being built
  bool IsAnyPartBuilding() const { return Construction() && Construction()->IsAnyPartBuilding(); }
  bool ShowBuilding() const { return IsAnyPartBuilding(); }
  double RemainBuildingTime() const;  // seconds
  std::string BuildingName() const;
  float BuildingProgress() const;
  std::string BuildingTimeText() const;
  /// Nothing is left for the player but to wait.
  bool IsAllPaid() const { return IsAnyPartBuilding() && !HasUnpaids(); }
  std::string WholeTimeText() const;
  std::optional<std::string> GetBuildingStagesName() const;  // its number, from 1

  // ---- what comes next
  bool ShowNext() const { return HasUnpaids(); }
  std::string NextText() const;
  double CurrentHas_Timbrex() const { return Stock(ResourceType::Timbrex); }
  double CurrentHas_Nail() const { return Stock(ResourceType::Nail); }
  double CurrentHas_Paint() const { return Stock(ResourceType::Paint); }
  SecuredDouble CurrentCost_Timbrex() const { return CurrentCost(ResourceType::Timbrex); }
  SecuredDouble CurrentCost_Nail() const { return CurrentCost(ResourceType::Nail); }
  SecuredDouble CurrentCost_Paint() const { return CurrentCost(ResourceType::Paint); }
  bool CurrentCost_HasTimbrex() const { return CurrentCost_Timbrex() > 0; }
  bool CurrentCost_HasNail() const { return CurrentCost_Nail() > 0; }
  bool CurrentCost_HasPaint() const { return CurrentCost_Paint() > 0; }
  bool ShowIdle() const { return HasUnpaids() && !IsAnyPartBuilding(); }
  bool ShowOwner() const { return ShowIdle() || IsAllPaid(); }
  bool ShowBuildButton() const { return ShowIdle(); }
  bool CanPressBuild() const;
  bool OffersBuild() const { return ShowBuildButton() && CanPressBuild(); }
  /// The player has not had both nails and paint from an order yet.
  bool ShowResourceNotice() const;
  // What is missing for it, and where it comes from.
  bool MissesBoards() const { return MissingResource() == ResourceType::Timbrex; }
  bool MissesPresents() const { return MissingResource() && !MissesBoards(); }  // nails or paint
  std::string MissingText() const;  // "Find 2 nails", "See the order"
  engine::Sprite* MissingIcon() const;
  std::string SourceText() const;

  // ---- sooner, for diamonds or a video
  SecuredDouble CurrentDiamondSkip() const;
  bool CanAffordDiamondSkip() const;
  bool ShowSkipTimeButton() const { return !IsAdFree() || SkipWait() <= 0; }
  bool ShowSkipTimeWaitButton() const { return !ShowSkipTimeButton(); }
  float SkipTimeWaitButtonTime() const { return static_cast<float>(SkipWait()); }  // seconds
  /// What a video saves.
  std::string SkipText() const;
  std::string SkipWaitText() const;

  // ---- who waits for it, and what he pays
  SecuredDouble Reward_Cash() const;
  SecuredDouble Reward_Reputation() const;
  bool IsFlashOrder() const;
  bool ShowFlashTime() const;
  /// The house will come too late.
  bool IsFlashTimeUp() const;
  engine::Sprite* CustomerPicture() const;
  std::string CustomerSpeech() const;
  SecuredDouble FlashTimeLimit() const;
  SecuredDouble FlashRemainTime() const;

  void OnBuildPressed();
  void OnFindPressed();
  void OnShipPressed();
  void OnCancelPressed();
  void OnSkipDiamondPressed();
  void OnSkipAdsPressed();

  void SetConstruction(std::shared_ptr<::Construction> construction) override;

 protected:
  void Listen(bool listen) override;
  void Manager_OnResourceChanged(ResourceType resource, double amount) override;
  void Construction_OnPartStateChanged(::Construction& construction, ConstructionPart& part) override;
  void Construction_OnAnyStateChanged(::Construction& construction) override;

 private:
  Corvane::Idle::World* World() const;
  ConstructionOrder* Order() const;
  std::shared_ptr<ConstructionPart> BuildingPart() const;
  double Stock(ResourceType resource) const;
  double TotalHas(ResourceType resource) const;
  double TotalCost(ResourceType resource) const;
  SecuredDouble CurrentCost(ResourceType resource) const;
  std::optional<ResourceType> MissingResource() const;
  std::shared_ptr<::Order> FindOrderWith(ResourceType resource) const;  // null without one
  bool IsAdFree() const;
  double SkipWait() const;
  PartsToPay PartsToPayNext() const;
  void UpdateNextParts();
  void OnOrderListChanged(const std::vector<std::shared_ptr<::Order>>& /*orders*/) {
    TriggerChanged("resource");
  }
  void OnOrderAccepted(::Order& /*order*/) { TriggerChanged("resource"); }

  PartsToPay nextParts_;
  mutable std::shared_ptr<engine::Sprite> picture_;
  bool isVideoRunning_ = false;
};
