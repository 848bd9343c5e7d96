#include "commerce/orders/SupervisorManager.h"

#include "commerce/orders/StorageSupervisor.h"
#include "commerce/orders/SupervisorFinder.h"
#include "services/persistence/PersistentData.h"
#include "tests/commerce/orders/TestOrders.h"

using Corvane::PersistentData;

namespace {

struct Office : TestOrders {
  Office() {
    main->supervisorManager = manager = Make<SupervisorManager>();
    for (int i = 0; i < 3; ++i)
      tech.push_back(AddSupervisor<Supervisor>(("tech" + std::to_string(i)).c_str(), 1));
    manager->techSupervisors.assign(tech.begin(), tech.end());
    manager->saleSup_CashMaker = AddSupervisor<Supervisor>("maker", 1);
    manager->saleSup_BizMiner = AddSupervisor<Supervisor>("miner", 1);
    manager->saleSup_ClientMagnet = AddSupervisor<Supervisor>("magnet", 1);
    auto* storage = AddSupervisor<StorageSupervisor>("storage", 1);
    storage->capacityFormula = Always(1);
    manager->storageSupervisors = {storage};
  }
  SupervisorManager* manager;
  std::vector<Supervisor*> tech;
};

std::string Names(const std::vector<Supervisor*>& supervisors) {
  std::string names;
  for (const Supervisor* one : supervisors) names += one->id + " ";
  return names;
}

}  // namespace

TEST(SupervisorManager, ListsEverybodyInOneOrder) {
  Office game;
  using enum SupervisorType;
  EXPECT_EQ(Names(game.manager->AllSupervisors()), "tech0 tech1 tech2 miner magnet maker storage ");
  EXPECT_EQ(Names(game.manager->GetSupervisors({Storage, Sales, Storage})), "storage miner magnet maker ");
  EXPECT_EQ(game.manager->FindSupervisor("magnet"), game.manager->SaleSup_ClientMagnet());
  EXPECT_EQ(game.manager->FindSupervisor("nobody"), nullptr);
}

TEST(SupervisorManager, LeadsOnlyToThoseWhoAreAvailable) {
  Office game;
  game.Start();
  game.tech[0]->ManuallyAvailable();
  game.tech[2]->ManuallyAvailable();
  EXPECT_EQ(game.tech[0]->NextSupervisor(), game.tech[2]);
  EXPECT_EQ(game.tech[2]->PrevSupervisor(), game.tech[0]);
  EXPECT_EQ(game.tech[1]->NextSupervisor(), nullptr);
  game.tech[1]->ManuallyAvailable();
  EXPECT_EQ(game.tech[0]->NextSupervisor(), game.tech[1]);
  EXPECT_EQ(game.tech[1]->NextSupervisor(), game.tech[2]);
  game.tech[2]->RedataReset();
  EXPECT_EQ(game.tech[1]->NextSupervisor(), nullptr);
}

TEST(SupervisorManager, KeepsWhoHasNoRecordAsHeIs) {
  Office game;
  game.Start();
  game.tech[0]->Unlock();
  PersistentData data;
  game.manager->SavePersistentData(data);
  EXPECT_EQ(data.Get<PersistentData>("storage")->Get<bool>("ToggleAutoState"), true);
  data.Remove("tech1");
  game.tech[0]->Upgrade();
  game.tech[1]->Unlock();
  game.manager->LoadPersistentData(data);
  EXPECT_EQ(game.tech[0]->CurrentLevel(), 1);
  EXPECT_EQ(game.tech[1]->CurrentLevel(), 1);
}

TEST(SupervisorFinder, FindsByNameOrByType) {
  Office game;
  game.Start();
  auto* finder = game.Spawn<SupervisorFinder>();
  EXPECT_TRUE(game.HasLogged("No target object"));
  finder->finder.fieldName = "saleSup_CashMaker";
  EXPECT_EQ(finder->GetSupervisor()->id, "maker");
  finder->useSpecific = true;
  finder->specific.supervisorType = SupervisorType::Production;
  EXPECT_EQ(finder->GetSupervisor()->id, "tech0");
  finder->specific.index = 2;
  EXPECT_EQ(finder->GetSupervisor()->id, "tech2");
  finder->specific.index = 3;
  EXPECT_EQ(finder->GetSupervisor(), nullptr);
}
