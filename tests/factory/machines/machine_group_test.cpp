#include <gtest/gtest.h>

#include "app/world/WorldExtensions.h"
#include "factory/machines/MachineDataProvider.h"
#include "factory/machines/MachineStatistics.h"
#include "factory/machines/MachineUnlocker.h"
#include "factory/machines/MachineViewData.h"
#include "services/persistence/PersistentDataHelper.h"
#include "tests/factory/machines/TestFactory.h"
#include "ui/framework/SubViewList.h"

using Corvane::PersistentData;

TEST(MachineFilterType, HasFlags) {
  using enum MachineFilterType;
  EXPECT_TRUE(MachineFilterTypeExt::Contains(InGroup | Bundle, Bundle));
  EXPECT_FALSE(MachineFilterTypeExt::Contains(InGroup | Bundle, Process));
  EXPECT_FALSE(MachineFilterTypeExt::IsAll(MachineFilterType{}));
  EXPECT_TRUE(MachineFilterTypeExt::IsAll(Process));
  EXPECT_TRUE(MachineFilterTypeExt::IsAll(static_cast<MachineFilterType>(-1)));
}

TEST(MachineChain, OpensTheNextOneWhenItIsComplete) {
  TestFactory game;
  game.Start();
  MachineChainData &first = *game.chains[0], &second = *game.chains[1];
  EXPECT_EQ(first.OutputMachineData(), nullptr);
  first.UnlockNext();
  EXPECT_EQ(first.OutputMachineData(), &game.In(0, 0));
  EXPECT_EQ(first.UnlockLevel(), 1);
  EXPECT_FALSE(second.IsUnlocked());
  game.In(1, 0).SetIsUnlocked(true);
  EXPECT_EQ(second.OutputMachineData(), nullptr);
  EXPECT_EQ(second.GetDescription(0, 1), "Unlocked False");
  first.UnlockNext();
  EXPECT_TRUE(second.IsUnlocked());
  EXPECT_TRUE(game.In(1, 0).IsActive());
  first.UnlockNext();  // there is none left
  EXPECT_EQ(first.UnlockLevel(), 2);
}

TEST(MachineChain, OpensForWhoeverHadCompletedTheOneBefore) {
  TestFactory game;
  for (const auto& machine : game.chains[0]->machineDatas) machine->preUnlocked = true;
  game.Start();
  EXPECT_TRUE(game.chains[1]->IsUnlocked());
}

TEST(MachineChain, SellsItsMachinesInTheirOrder) {
  TestFactory game;
  game.Start();
  const auto forSale = [&game] {
    std::string text;
    for (const auto& chain : game.chains) {
      for (const auto& machine : chain->machineDatas) text += machine->IsForSale() ? 'x' : '-';
    }
    return text;
  };
  EXPECT_EQ(forSale(), "x---");
  game.chains[0]->UnlockNext();
  EXPECT_EQ(forSale(), "-x--");
  game.chains[0]->UnlockNext();
  EXPECT_EQ(forSale(), "--x-");
  game.In(1, 0).unlockCondition = game.WaitFor(game.main, 0, 2);
  EXPECT_EQ(forSale(), "----");
}

TEST(MachineChain, IsSavedWithItsMachines) {
  TestFactory game;
  game.Start();
  game.chains[0]->UnlockNext();
  PersistentData data;
  game.chains[0]->SavePersistentData(data);
  PersistentDataHelper::ReadList(data, "machines")->pop_back();
  game.In(1, 1).SetIsUnlocked(true);
  game.chains[1]->LoadPersistentData(data);
  EXPECT_TRUE(game.chains[1]->IsUnlocked());
  EXPECT_TRUE(game.In(1, 0).isUnlocked());
  EXPECT_TRUE(game.In(1, 1).isUnlocked()) << "an older save knows nothing of it";
}

TEST(MachineStatistics, MarkTheBestAndTheWorstOfTheWholeFactory) {
  TestFactory game;
  game.Start();
  const auto marks = [](MachineGroupData* group) {
    std::string text;
    const auto rows = MachineGroupStatisticsData(group).MachineViewDatas();
    for (int i = 0; i < rows->Count(); ++i) {
      const engine::Value value = rows->Get(i);
      const auto* row = value.To<MachineStatisticsData>();
      text += row->Best() ? 'b' : row->Worst() ? 'w' : '-';
    }
    return text;
  };
  MachineGroupData *peeling = game.indoor->preprocessMachineGroup.Get(), *line = game.chains[0];
  EXPECT_EQ(marks(peeling) + marks(line), "---");
  EXPECT_EQ(MachineGroupStatisticsData(line).LastUnlocked(), &game.In(0, 0));
  line->UnlockNext();
  line->UnlockNext();
  const auto logValue = engine::Make<Corvane::Idle::Parameter>("log", 1);
  const auto earn = [&logValue](MachineData& machine, double gold) {
    machine.parameters->Get("LogSplits")->SetValue(gold);
    dynamic_cast<Corvane::Idle::BridgeParameter&>(*machine.parameters->Get("AverageLogValue"))
        .Connect(logValue.get());
  };
  earn(*game.peeler, 2);
  earn(game.In(0, 0), 3);
  earn(game.In(0, 1), 1);
  EXPECT_EQ(marks(peeling) + marks(line), "-bw");
  EXPECT_TRUE(MachineGroupStatisticsData(line).EnableConnection_1());
  EXPECT_FALSE(MachineGroupStatisticsData(line).EnableConnection_2());
  EXPECT_FALSE(MachineGroupStatisticsData(peeling).EnableConnection_1());
}

TEST(MachineStatistics, HaveAnEmptyRowForALineThatTheWorldLacks) {
  const TestFactory game;
  const MachineGroupStatisticsData row(nullptr);
  EXPECT_FALSE(row.Unlocked() || row.IsChain() || row.EnableConnection_1());
  EXPECT_FALSE(row.Best() || row.LastUnlocked() || row.OutputPackageMapping());
  EXPECT_FALSE(row.Productivity() || row.Income());
  EXPECT_EQ(row.MachineViewDatas()->Count(), 0);
}

TEST(MachineDataProvider, TellsOfItsMachineWhileItLives) {
  TestFactory game;
  game.Start();
  struct Ear : engine::Object {
    int heard = 0;
    void OnData(Corvane::IDataProvider&, std::int32_t mask, const engine::Value&) { heard += mask; }
  } ear;
  auto* provider = game.Spawn<MachineDataProvider>();
  provider->machineData = game.peeler;
  game.Step(0.1f);
  provider->DataChanged.Add<&Ear::OnData>(&ear);
  game.peeler->InvokeActiveChanged();
  game.main->OnPrestiged();
  EXPECT_EQ(ear.heard, 2);
  engine::Destroy(provider);
  game.peeler->InvokeActiveChanged();
  game.main->OnPrestiged();
  EXPECT_EQ(ear.heard, 2);
}

TEST(MachineViewData, OffersTheMachineBehindAnOwnedOne) {
  TestFactory game;
  game.Start();
  MachineViewData entry(game.In(0, 0));
  EXPECT_FALSE(entry.IsUnlockableOnPopup());
  entry.IsPrevUnlocked = true;
  EXPECT_TRUE(entry.IsUnlockableOnPopup());
  game.In(0, 0).SetRequiredNewFactory(true);
  EXPECT_FALSE(entry.IsUnlockableOnPopup());
  game.In(0, 0).Unlock(true);
  EXPECT_TRUE(entry.IsUnlockableOnPopup());
}

TEST(MachineUnlocker, OpensTheGroupAndThenItsMachines) {
  TestFactory game;
  game.Start();
  const MachineData& last = game.In(1, 1);
  const auto unlocker = MachineViewData(game.In(1, 1)).MachineUnlocker();
  game.main->SetGold(last.unlockCost - 1);
  EXPECT_FALSE(unlocker->CanSpend());
  game.main->SetGold(last.unlockCost);
  EXPECT_TRUE(unlocker->CanSpend());
  unlocker->OnSpent();
  EXPECT_TRUE(game.chains[1]->IsUnlocked());
  EXPECT_EQ(game.chains[1]->UnlockLevel(), 0);
  unlocker->OnSpent();
  EXPECT_TRUE(game.In(1, 0).isUnlocked());
  EXPECT_FALSE(last.isUnlocked());
}
