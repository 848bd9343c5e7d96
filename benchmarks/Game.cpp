// uses: app/start
// The whole game with everything bought: how much faster it runs than it is played, and how long a frame
// takes beside drawing it.
#include "app/start/Opening.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "benchmarks/Compare.h"
#include "benchmarks/GameContent.h"
#include "commerce/orders/Order.h"
#include "commerce/orders/OrderManager.h"
#include "engine/content/Content.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/platform/Screen.h"
#include "engine/render/Device.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/Runtime.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "model/idle/Upgradable.h"
#include "outdoor/AVehicleGroupData.h"
#include "outdoor/ChopperGroupData.h"
#include "outdoor/ForestData.h"
#include "outdoor/ForestGroupData.h"
#include "outdoor/OutdoorManager.h"
#include "outdoor/PlanterGroupData.h"

using Corvane::Idle::Universe;
using Corvane::Idle::Upgradable;
using Corvane::Idle::World;

namespace {

constexpr float kFrame = 1 / 60.0f;

void BuyAll(World& world) {
  for (MachineData* machine : WorldExtensions::GetAllMachines(world)) machine->Unlock(true);
  const OutdoorManager& outdoor = *world.OutdoorManager();
  for (const auto& forest : outdoor.ForestGroupData()->ForestDatas()) forest->IsActive.SetValue(true);
  std::vector<Upgradable*> hires{outdoor.ChopperGroupData()->HireCountUpgrade(),
                                 outdoor.PlanterGroupData()->HireCountUpgrade()};
  for (const AVehicleGroupData* group : WorldExtensions::GetAllVehicleGroups(world)) {
    hires.push_back(group->HireCountUpgrade());
  }
  for (Upgradable* hire : hires) hire->BulkUpgrades(hire->maxLevel);
}

/// Takes each order as it comes.
void Sell(OrderManager& book) {
  if (!book.ActiveOrder() && book.HasOrder()) book.Orders().front()->Accept();
  if (Order* order = book.ActiveOrder(); order && order->IsFulfilled()) order->Claim();
}

}  // namespace

int main() {
  const EmptySaves saves;
  engine::Runtime runtime;
  LoadContent();
  const auto frame = [&runtime] { runtime.Frame(kFrame); };
  Opening::Begin();
  while (!Opening::IsDone()) frame();
  World& world = *Universe::Instance()->Current();
  BuyAll(world);
  const auto playMinute = [&] {
    for (int i = 0; i < 3600; ++i) {
      frame();
      if (i % 60 == 0) Sell(*world.OrderManager());
    }
  };
  for (int i = 0; i < 10; ++i) playMinute();
  const double seconds = compare::Measure(playMinute, 10);
  std::printf("%-40s", "a minute of the whole game, to playing it");
  compare::PrintTime(seconds);
  compare::PrintTime(60);
  std::printf("%9.0f  >= %-5d %s\n", 60 / seconds, 200, 60 / seconds >= 200 ? "ok" : "short");

  const engine::OffscreenContext context;
  engine::Device device;
  const engine::Screen& size = engine::Screen::Current();
  device.screen = engine::Make<engine::Texture>(size.width, size.height);
  AtMost("a frame of it, beside drawing it", 1, frame,
         [&device] { device.Draw(engine::RenderWorld::Current().SeeAll()); });
}
