#include "model/idle/WorkerParameters.h"

#include "engine/reflect/Describe.h"
#include "model/idle/NodeTable.h"

DESCRIBE(AWorkerParameters) {}
DESCRIBE(ChopperParameters) {}
DESCRIBE(PlanterParameters) {}

void AWorkerParameters::Declare(Corvane::Idle::NodeTable& nodes) const {
  nodes.Constant("_One_", 1);
  nodes.Constant("_Zero_", 0);
  nodes.Parameter("MoveSpeedBase", 5);
  nodes.Bridge("MoveSpeedRV", 1);
  nodes.Product("MoveSpeed", {"MoveSpeedBase", "MoveSpeedRV"});
  nodes.Bridge("HireCount", 0);
  nodes.Bridge("Level", 0);
  nodes.Bridge("Productivity", 0);
  nodes.Bridge("Earning", 0);
  nodes.Bridge("EarningNoRV", 0);
}

void ChopperParameters::Declare(Corvane::Idle::NodeTable& nodes) const {
  nodes.Constant("1/45", 1 / 45.0f);
  nodes.Product("Dps");
  nodes.Product("DpsNoRV");
  nodes.Bridge("VideoGold", 0);
  nodes.Product("TotalDps", {"Dps", "HireCount"});
  nodes.Product("TotalDpsNoRV", {"DpsNoRV", "HireCount"});
  nodes.Max("HireCountMax", {"HireCount", "_One_"});
  nodes.Div("OneOverHireCount", "_One_", "HireCountMax");
  nodes.Bridge("AverageTreeHp", 1);
  nodes.Div("Speed", "TotalDps", "AverageTreeHp");
  nodes.Div("SpeedNoRV", "TotalDpsNoRV", "AverageTreeHp");
  nodes.Div("1/Speed", "_One_", "Speed");
  nodes.Ternary("InversedSpeed", "Speed", "1/Speed", "_Zero_");
  nodes.Parameter("ChopGold_A", 0);
  nodes.Parameter("ChopGold_B", 0);
  nodes.Pow("B^Level", "ChopGold_B", "Level");
  nodes.Sum("ChopGoldBase", {"ChopGold_A", "B^Level"});
  nodes.Product("ChopGoldMultiplierNoRV", {"ChopGoldBase"});
  nodes.Product("ChopGoldMultiplier", {"ChopGoldBase", "VideoGold"});
  nodes.Bridge("AverageChopGold", 1);
  nodes.Product("Chopper_Productivity", {"Speed"});
  nodes.Product("Chopper_Earning", {"Speed", "ChopGoldMultiplier", "AverageChopGold", "OneOverHireCount"});
  nodes.Product("Chopper_EarningNoRV",
                {"SpeedNoRV", "ChopGoldMultiplierNoRV", "AverageChopGold", "OneOverHireCount"});
  AWorkerParameters::Declare(nodes);
}

void PlanterParameters::Declare(Corvane::Idle::NodeTable& nodes) const {
  nodes.Bridge("PlantSpeedRV", 0);
  nodes.Parameter("PlantTimeBase", 0);
  nodes.Div("PlantSpeedBase", "_One_", "PlantTimeBase");
  nodes.Product("PlantSpeed", {"PlantSpeedBase", "PlantSpeedRV"});
  nodes.Div("PlantTime", "_One_", "PlantSpeed");
  nodes.Bridge("PlantGold", 0);
  nodes.Product("PlantIncome", {"PlantGold", "PlantSpeed"});
  nodes.Product("PlantIncomeNoRV", {"PlantGold", "PlantSpeedBase"});
  nodes.Div("Planter/HireCount", "PlantTime", "HireCount");
  nodes.Ternary("Planter_Productivity", "HireCount", "Planter/HireCount", "HireCount");
  nodes.Product("Planter_Earning", {"PlantIncome"});
  nodes.Product("Planter_EarningNoRV", {"PlantIncomeNoRV"});
  AWorkerParameters::Declare(nodes);
}
