#include "tests/screens/WorkshopStates.h"

#include "commerce/orders/CustomerConfig.h"
#include "workshop/Construction.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionOrder.h"
#include "workshop/ConstructionSite.h"

using Corvane::Idle::World;
using engine::Value;

namespace {

ConstructionManager& Workshop(World& world) { return *world.ConstructionManager(); }

/// With nothing done yet, and so many boards.
ConstructionSite& NewSite(World& world, double boards) {
  ConstructionSite& site = *Workshop(world).Site();
  Workshop(world).ClearConstructions();
  Workshop(world).ClearOrders();
  site.Test_ResetStages();
  site.Stages().front()->SetManuallyAvailable(true);
  Workshop(world).SetResourceAmount(ResourceType::Timbrex, boards);
  Workshop(world).ResetTimeToTimbrexOrder();  // it asks for none while it is looked at
  return site;
}

/// With three new customers, and the blueprints of the beginning.
ConstructionManager& OpenWorkshop(World& world) {
  ConstructionManager& workshop = Workshop(world);
  for (const auto& stage : NewSite(world, 0).Stages()) stage->ForceComplete();
  workshop.ClearResources();
  workshop.blueprints->RedataReset();
  workshop.RefreshOrders();
  return workshop;
}

/// The last customer wants the log house, which has nine parts, as many as any.
Construction& TakeOrder(ConstructionManager& workshop) {
  const auto order = workshop.Orders().back();
  order->SetBlueprintSilent(*workshop.blueprints->Find("log-house"));
  order->Accept();
  return *workshop.Constructions().front();
}

void Fill(ConstructionManager& workshop) {
  for (const ResourceType resource : ResourceTypeUtils::AllTypes) workshop.SetResourceAmount(resource, 888);
}

}  // namespace

Value LockedSite(World& world) {
  ConstructionSite& site = NewSite(world, 0);
  site.Stages().front()->SetManuallyAvailable(false);
  return &site;
}
Value SiteWithoutBoards(World& world) { return &NewSite(world, 5); }
Value SiteUnderWay(World& world) {
  ConstructionSite& site = NewSite(world, 50);
  site.CurrentStage()->Build();
  return &site;
}
Value SiteThatIsReady(World& world) {
  ConstructionSite& site = NewSite(world, 50);
  site.CurrentStage()->Build();
  site.CurrentStage()->AddTimeTravel(1e6);
  site.CurrentStage()->CheckBuildDone();
  return &site;
}

Value WorkshopWithCustomers(World& world) { return &OpenWorkshop(world); }
Value WorkshopWithExpressOrder(World& world) {
  ConstructionManager& workshop = OpenWorkshop(world);
  ConstructionOrder& order = *workshop.Orders().front();
  order.IsFlash = true;
  order.OverrideFlashTimeLimit = 14400;
  order.SetCustomer(CustomerConfig::Instance()->GetFlashConstructionCustomer());
  return &workshop;
}
Value WorkshopWithLockedHouse(World& world) {
  ConstructionManager& workshop = OpenWorkshop(world);
  Blueprint& villa = *workshop.blueprints->Find("villa");
  villa.SetUnlock(false);
  workshop.Orders().front()->SetBlueprintSilent(villa);
  return &workshop;
}
Value WorkshopWithNewHouse(World& world) {
  ConstructionManager& workshop = OpenWorkshop(world);
  const auto order = TakeOrder(workshop).Order();
  order->IsFlash = true;
  order->SetFlashTimeUp();
  Fill(workshop);
  return &workshop;
}
Value WorkshopWithHouse(World& world) {
  ConstructionManager& workshop = OpenWorkshop(world);
  Construction& house = TakeOrder(workshop);
  workshop.SetResourceAmount(ResourceType::Timbrex, 60);
  workshop.SetResourceAmount(ResourceType::Nail, 6);
  house.BuildAffordableParts();
  house.AddTimeTravel(1500);
  house.Order()->IsFlash = true;
  return &workshop;
}
Value WorkshopWithFinishedHouse(World& world) {
  ConstructionManager& workshop = OpenWorkshop(world);
  Construction& house = TakeOrder(workshop);
  Fill(workshop);
  house.BuildAffordableParts();
  house.AddTimeTravel(1e6);
  return &workshop;
}

Value BlueprintWithSomePieces(World& world) {
  Blueprint& chalet = *Workshop(world).blueprints->Find("chalet");
  chalet.RedataReset();
  chalet.CollectPiece("test", 0, 2);
  chalet.CollectPiece("test", 4, 1);
  return &chalet;
}
Value LockedBlueprint(World& world) { return Workshop(world).blueprints->Find("villa"); }
Value BlueprintThatCanBeRaised(World& world) {
  Blueprint& cottage = *Workshop(world).blueprints->Find("cottage");
  cottage.RedataReset();
  cottage.CollectPieceSet("test");
  return &cottage;
}
