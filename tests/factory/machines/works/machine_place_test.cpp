/*
 * Checks what is shown around a machine: the effects of upgrades, the bubble on its ground and the
 * sign of its row. A TestFloor supplies the factory and its data; each test changes that data
 * through upgrades, unlocking or gold, and then looks at the listeners called, the particle
 * systems present or the state of a board. The components are reached through events of the model,
 * so several checks follow the change directly, without running the game.
 */
#include <gtest/gtest.h>

#include "app/view/FXController.h"
#include "engine/reflect/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "factory/machines/MachineGround.h"
#include "factory/machines/MachineRowSign.h"
#include "factory/machines/works/MachineUpgradeFXs.h"
#include "factory/machines/works/MachineWorker.h"
#include "tests/factory/machines/TestFloor.h"
#include "utility/runtime/SiblingIndexer.h"

DESCRIBE(NotedWorks) {}

using engine::SceneObject;

namespace {

// Both methods raise the same count; they differ in their parameters so as to fit the two kinds of
// event.
struct Ear : engine::Object {
  void Hear() { ++heard; }
  void HearData(Corvane::IDataProvider&, std::int32_t, engine::Value) { ++heard; }
  int heard = 0;
};

struct UpgradeFXs : testing::Test {
  TestFloor game;
  MachineUpgradeFXs* effects = nullptr;
  Ear ear;

  static SceneObject* Effect(const char* name) {
    // The parent is inactive, so the originals do not play and are not mistaken for copies. They
    // do not loop, so a copy can come to its end.
    SceneObject* original = engine::Spawn(name, engine::Spawn("templates", nullptr, false));
    original->Add<engine::ParticleSystem>([](engine::ParticleSystem& particles) { particles.loops = false; });
    return original;
  }
  void SetUp() override {
    game.Spawn<FXController>([](FXController& fx) {
      fx.humanUpgradeTemplate = Effect("human");
      fx.machineUpgradeTemplate = Effect("machine");
      fx.machineEvolveTemplate = Effect("evolve");
    });
    game.Start();
    auto* works = game.MakeWorks<NotedWorks>();
    for (int i = 0; i < 2; ++i) engine::Spawn("worker", &works->Owner())->Add<MachineWorker>();
    // An index of 1 leaves room for a stage before this one, which the first test adds halfway.
    works->Owner().Add<ElbrinExtra::SiblingIndexer>([](auto& stage) { stage.value = 1; });
    game.peeler->generations = {works};
    Machine& machine = game.Place(*game.peeler);
    game.peeler->CurrentGen()->Owner().SetActive(true);
    effects = engine::Spawn("place", &machine.Owner())->Add<MachineUpgradeFXs>();
    effects->UpgradeEvent.Add<&Ear::Hear>(&ear);
  }
  /// Those that play now.
  int Count(const std::string& name) const {
    int count = 0;
    for (const auto* one : game.machine->Owner().GetAllInChildren<engine::ParticleSystem>()) {
      // The comparison adds 0 or 1. It looks at the start of the name, so a copy with something
      // appended to its name counts too.
      count += one->Owner().Name().starts_with(name);
    }
    return count;
  }
};

}  // namespace

TEST_F(UpgradeFXs, ShowThePeopleOfTheFirstStageAndTheMachineOfLaterOnes) {
  // All ten upgrades come without a step between them: the event is raised ten times, yet the two
  // workers show one effect each.
  for (int i = 0; i < 10; ++i) game.peeler->valueMultUpgrade->Upgrade();
  EXPECT_EQ(ear.heard, 10);
  EXPECT_EQ(Count("human"), 2) << "one for each, however fast the upgrades come";
  game.Run(0.5, 0.05f);
  // The new sibling, left at its default index, goes before the works with index 1. They are now a
  // later stage, so the next upgrade shows the machine's effect and not the people's.
  engine::Spawn("first stage", game.peeler->CurrentGen()->Owner().Parent())
      ->Add<ElbrinExtra::SiblingIndexer>();
  game.peeler->valueMultUpgrade->Upgrade();
  EXPECT_EQ(Count("machine"), 1);
}

TEST_F(UpgradeFXs, ShowANewMachineOnce) {
  game.peeler->Unlock(false);
  EXPECT_EQ(Count("evolve"), 0);
  // Unlocking with false shows nothing, and the second call with true adds nothing to the first.
  for (int i = 0; i < 2; ++i) game.peeler->Unlock(true);
  EXPECT_EQ(Count("evolve"), 1);
}

TEST(MachineGround, OffersAMachineThatCanBePaidFor) {
  TestFloor game;
  game.Start();
  MachineData& canter = game.In(0, 0);
  Machine& machine = game.Place<NotedWorks>(canter);
  auto* ground = engine::Spawn("ground", &machine.Owner())->Add<MachineGround>();
  Ear ear;
  ground->DataChanged.Add<&Ear::HearData>(&ear);
  EXPECT_FALSE(ground->ShouldShowBubble());
  // Gold that just equals the price is enough for the bubble.
  game.main->AddGold(canter.unlockCost);
  EXPECT_EQ(ear.heard, 1);
  EXPECT_TRUE(ground->ShouldShowBubble());
  canter.Unlock(true);
  EXPECT_EQ(ear.heard, 2);
  EXPECT_FALSE(ground->ShouldShowBubble());
  // Once disabled, the ground no longer passes changes of gold on, so the count stays at 2.
  ground->SetEnabled(false);
  game.main->AddGold(1);
  EXPECT_EQ(ear.heard, 2);
}

TEST(MachineRowSign, StandsWhereTheFactoryHasRoomForSuchMachines) {
  TestFloor game;
  game.Start();
  game.In(0, 1).SetRequiredNewFactory(true);
  const struct {
    std::int32_t place;
    // Row 1 keeps its sign while just In(0, 1) needs a new factory and loses it when In(1, 1)
    // needs one too. Row 0 has its sign both times and row 2 neither time.
    bool isThere, isThereLater;
  } rows[] = {{0, true, true}, {1, true, false}, {2, false, false}};
  for (const bool later : {false, true}) {
    if (later) game.In(1, 1).SetRequiredNewFactory(true);
    for (const auto& row : rows) {
      // A new board and sign for each case test the state found at the start, and not a reaction
      // to a later change.
      SceneObject* board = engine::Spawn("board");
      game.Spawn<MachineRowSign>([&](MachineRowSign& sign) {
        sign.visiblity = board;
        sign.chainRowIndex = row.place;
      });
      EXPECT_EQ(board->ActiveSelf(), later ? row.isThereLater : row.isThere) << row.place;
    }
  }
}

TEST(MachineRowSign, IsLowerBeforeAMachine) {
  TestFloor game;
  game.Start();
  SceneObject* board = engine::Spawn("board");
  game.Spawn<MachineRowSign>([&](MachineRowSign& sign) { sign.visiblity = board; });
  EXPECT_EQ(board->LocalPosition().y, 0);
  game.In(0, 0).Unlock(true);
  EXPECT_TRUE(board->ActiveSelf());
  // The first unlocked machine of the row lowers the sign but does not remove it, and neither does
  // the second.
  EXPECT_LT(board->LocalPosition().y, 0);
  game.In(1, 0).Unlock(true);
  EXPECT_TRUE(board->ActiveSelf()) << "it stands as long as its row";
}
