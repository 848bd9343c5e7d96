#pragma once
#include <string>

#include "commerce/orders/Order.h"
#include "engine/reflect/WiredEvent.h"
#include "screens/common/VideoPayment.h"
#include "ui/framework/LifeCycleView.h"

class Supervisor;
namespace engine {
class Sprite;
class SpriteSet;
}  // namespace engine

/// An order: who wants what, what it pays and how far it is. Its buttons call what the player can do about
/// it.
class OrderView : public Corvane::LifeCycleView<::Order> {
  DESCRIBED(OrderView, Corvane::LifeCycleView<::Order>)

 public:
  engine::WiredEvent<> onAccepted;  // by the player, here

  /// Null before there is one, and once it has ended.
  ::Order* Order() const { return Data(); }
  Corvane::Idle::World* World() const;

  // ---- who orders
  std::string CustomerName() const;
  engine::Sprite* Portrait() const;
  std::string CurrentSpeech() const;
  bool IsAuto() const { return Order() && Order()->isAuto; }
  Supervisor* AutoOrderSupervisor() const;
  bool UseSupervisorIcon() const { return IsAuto(); }
  engine::Sprite* SupervisorIcon() const;

  // ---- what
  std::string OrderProductName() const;
  const engine::Sprite* ProductIcon() const;
  std::string OrderDesc() const;  // "28 smooth boards"
  /// The same for a workshop, which counts boards: "13 cants = 52 boards".
  std::string WorkshopDesc() const;
  std::int32_t Amount() const { return Order() ? Order()->amount : 0; }
  bool IsForSelling() const { return Order() && Order()->IsForSelling(); }
  bool IsForConstruction() const { return Order() && Order()->IsForConstruction(); }
  /// False when it would wait for ever: the goods are neither made nor in stock.
  bool HasProductionOrEnoughStock() const { return hasProductionOrEnoughStock_; }
  void CheckProduction();

  // ---- for what
  SecuredDouble TotalValue() const { return Order() ? Order()->TotalValue() : SecuredDouble(0); }
  SecuredDouble DoubleValue() const { return TotalValue() * 2; }
  SecuredDouble FulfilledValue() const { return Order() ? Order()->FulfilledValue() : SecuredDouble(0); }
  std::int32_t BizPoints() const { return Order() ? Order()->BizPoints() : 0; }
  bool IsSpecial() const { return Order() && Order()->isSpecial; }
  bool IsGoodDeal() const { return Order() && Order()->isGoodDeal; }
  bool IsVIPAccepted() const { return Order() && Order()->isVIPAccepted; }
  bool ShowVipTag() const { return IsVIPAccepted() || IsSpecial(); }
  bool HasBlueprintPiece() const { return BlueprintPieceCount() > 0; }
  std::int32_t BlueprintPieceCount() const { return Order() ? Order()->blueprintPieceCount : 0; }
  bool IsResourceRewarding() const { return Order() && Order()->IsResourceRewarding(); }
  // The first resource that it pays; no Timbrex at all if there is none.
  ResourceType RewardingResourceType() const { return FirstReward().resource; }
  double RewardingResourceAmount() const { return FirstReward().amount; }
  engine::Sprite* RewardingResourceSprite() const;
  engine::SpriteSet* RewardingResourceTmpAsset() const;

  // ---- how it stands
  bool IsRejected() const { return Order() && Order()->isRejected; }
  bool IsQueued() const;  // accepted, but another one goes first
  std::int32_t FulfilledAmount() const { return Order() ? Order()->fulfilledAmount : 0; }
  float FulfilledRatio() const { return Order() ? Order()->FulfilledRatio() : 0; }
  std::string FulfilledDisplay() const;  // "12/28 smooth boards"
  std::string WayText() const;           // who packs it for whom
  std::string DoneText() const;          // who has got it
  bool SpentMuchTimeInDelivery() const;
  /// The player should look what is wrong.
  bool NeedsHelp() const { return SpentMuchTimeInDelivery() || !HasProductionOrEnoughStock(); }
  std::string HelpText() const;

  // ---- what the player can do
  bool CanClaim() const { return Order() && Order()->IsFulfilled() && !Order()->isClaimed; }
  bool CanCancel() const { return !CanClaim(); }
  /// A customer who pays twice the sum does not come while there is a special order.
  bool CanAcceptX2_Special() const { return canAcceptX2Special_; }
  void SetCanAcceptX2_Special(bool can) { canAcceptX2Special_ = can; }
  static bool SubscribedToVIP();
  /// The player has bought something that ends advertisements.
  static bool AdFree();
  bool CanAcceptX2() const { return canAcceptX2Special_ && !SubscribedToVIP(); }
  // What the layout has buttons for.
  bool OffersAccept() const { return Order() && !IsSpecial(); }
  bool OffersAcceptX2() const;
  bool OffersAcceptSpecial() const { return IsSpecial(); }
  std::string ChoiceText() const;  // what becomes of the other customers

  void OnAcceptPressed();
  void OnAcceptX2Pressed();
  void OnAcceptSpecialPressed();
  void OnRejectPressed();
  void OnCancelPressed();
  void OnClaimPressed();

  /// "default", "fulfilling", "interval"
  const std::vector<std::string>& BindingFilters() const override;

  void OnEnable() override;

 protected:
  void Listen(bool listen) override;

 private:
  void Accept(void (::Order::*accept)());
  std::string CustomerText(std::string_view key) const;
  ResourceAmount FirstReward() const;
  void OnOrderChanged(::Order& /*order*/) { TriggerChanged(FlagAll); }
  void OnDelivery(::Order& /*order*/, std::int32_t /*packages*/) { TriggerChanged("fulfilling"); }
  using IDataProvider::TriggerChanged;

  bool hasProductionOrEnoughStock_ = true, canAcceptX2Special_ = true;
  VideoPayment video_;
};
