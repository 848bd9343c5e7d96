#pragma once
#include "app/world/World.h"
#include "engine/reflect/Value.h"

// The workshop in its states, and what its screens open with then.

engine::Value LockedSite(Corvane::Idle::World& world);
engine::Value SiteWithoutBoards(Corvane::Idle::World& world);
engine::Value SiteUnderWay(Corvane::Idle::World& world);
engine::Value SiteThatIsReady(Corvane::Idle::World& world);
engine::Value WorkshopWithCustomers(Corvane::Idle::World& world);
engine::Value WorkshopWithExpressOrder(Corvane::Idle::World& world);
engine::Value WorkshopWithLockedHouse(Corvane::Idle::World& world);
engine::Value WorkshopWithNewHouse(Corvane::Idle::World& world);
engine::Value WorkshopWithHouse(Corvane::Idle::World& world);
engine::Value WorkshopWithFinishedHouse(Corvane::Idle::World& world);
engine::Value BlueprintWithSomePieces(Corvane::Idle::World& world);
engine::Value LockedBlueprint(Corvane::Idle::World& world);
engine::Value BlueprintThatCanBeRaised(Corvane::Idle::World& world);
