#include "screens/outdoor/OutdoorSheets.h"

#include "app/world/WorldVisual.h"
#include "outdoor/ForestTruckGroup.h"
#include "outdoor/Outdoor.h"
#include "outdoor/TreeSpeciesSheetDataProvider.h"
#include "ui/framework/sheets/SheetController.h"

namespace Corvane {

DESCRIBE(ForestSheet) {
  type.Method<&ForestSheet::ShowWorkers>("ShowWorkers");
  type.Method<&ForestSheet::ShowTrucks>("ShowTrucks");
  type.Method<&ForestSheet::ShowTreeSpecies>("ShowTreeSpecies");
}
DESCRIBE(TreeSpeciesSheet) {}
DESCRIBE(WorkerSheet) {}
DESCRIBE(TruckGroupSheet) {}
DESCRIBE(ForkliftSheet) {}

namespace {

/// The sheet of the first T of the scene's outdoor area.
template <class T> void ShowSheetOf() {
  const WorldVisual* world = WorldVisual::Active();
  const Outdoor* outdoor = world ? world->Outdoor() : nullptr;
  auto* provider = outdoor ? outdoor->Owner().GetInChildren<T>(true) : nullptr;
  if (const auto data = provider ? provider->SheetData() : nullptr) SheetController::Instance()->Show(data);
}

}  // namespace

void ForestSheet::ShowWorkers() { ShowSheetOf<Outdoor>(); }
void ForestSheet::ShowTrucks() { ShowSheetOf<ForestTruckGroup>(); }
void ForestSheet::ShowTreeSpecies() { ShowSheetOf<TreeSpeciesSheetDataProvider>(); }

}  // namespace Corvane
