#include <map>

#include "app/world/PowerUpManager.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Scenes.h"
#include "factory/machines/IMachineGroupData.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "model/idle/FactoryParameters.h"
#include "progression/RewardManager.h"
#include "tests/app/start/StartedGame.h"

using namespace engine;
using Corvane::Idle::Universe;

namespace {

/// Somebody with one line of machines who looks at the boosts at the edge of his yard.
struct BoostPlay : StartedGame {
  BoostPlay() {
    Begin();
    world = Universe::CurrentWorld();
    IMachineGroupData& line = *world->IndoorManager()->machineChains[0];
    for (int i = 0; i < 3; ++i) line.UnlockNext();
    for (SceneObject* root : Scenes::Current().AllRoots()) {
      if (root->Name() == "Interface") boosts = root->Find("Around/Right/Aside/Minutes/Boosts");
    }
  }
  bool IsOffered(const std::string& boost) const {
    const SceneObject& offer = *boosts->Find(boost + "/Offer");
    return offer.IsActive() && offer.Get<CanvasGroup>()->Alpha() == 1;
  }
  static const Corvane::Popup* Open() { return Corvane::PopupController::Instance()->Container()->Current(); }
  void Answer(const std::string& boost, const char* button) {
    ASSERT_FALSE(Open()) << boost << " would cover something";
    auto& offer = *boosts->Find(boost + "/Offer")->Get<Button>();
    for (int i = 0; i < 5 && (i == 0 || !offer.IsInteractable()); ++i) Run(1);  // until its row stands still
    offer.OnPointerClick({});
    Run(1);
    ASSERT_TRUE(Open()) << boost;
    Open()->Owner().Find(std::string("Popup/Answer/") + button)->Get<Button>()->OnPointerClick({});
  }

  Corvane::Idle::World* world = nullptr;
  SceneObject* boosts = nullptr;
};

}  // namespace

TEST(Boosts, ComeByWithinAnHourAndAreWorthTheirVideos) {
  BoostPlay game;
  auto& powerUps = *game.world->PowerUpManager();
  const MachineData& peeler = *game.world->IndoorManager()->MainMachines().front();
  struct Boost {
    double staysAway;               // seconds, once it was refused
    std::function<double()> worth;  // what a video raises, and at least how many times as high
    double times;
  };
  const std::map<std::string, Boost> all{
      {"Income", {300, [&] { return game.world->Parameters()->ProcessEarning()->Value().AsFloat(); }, 2}},
      {"Speed", {180, [&] { return 1 / double{peeler.ProcessDuration()}; }, 2}},
      {"Sale", {300, [&] { return powerUps.VideoFlashSales()->Activated() ? 2 : 1; }, 2}},
      {"Logs", {480, [&] { return 1.0 + game.world->RewardManager()->RemainingRVLogs; }, 8}},
  };
  std::map<std::string, double> refused;
  std::set<std::string> taken;
  const double begin = Time().now;
  while (Time().now - begin < 3600 && taken.size() < all.size()) {
    game.Run(1);
    ASSERT_FALSE(BoostPlay::Open()) << "nobody has asked for it";
    for (const auto& [name, boost] : all) {
      if (taken.contains(name) || !game.IsOffered(name)) continue;
      if (!refused.contains(name)) {
        game.Answer(name, "Later");
        refused[name] = Time().now;
        game.Run(2);
        EXPECT_FALSE(game.IsOffered(name)) << name;
        continue;
      }
      EXPECT_GE(Time().now - refused[name], boost.staysAway) << name;
      const double before = boost.worth();
      game.Answer(name, "Watch");
      for (int i = 0; i < 60 && boost.worth() <= before; ++i) game.Run(1);
      EXPECT_GE(boost.worth(), boost.times * before * 0.99) << name;
      if (auto* open = Corvane::PopupController::Instance()) open->DismissAll(false);
      game.Run(1);
      taken.insert(name);
    }
  }
  EXPECT_EQ(taken.size(), all.size()) << testing::PrintToString(taken);
}
