#pragma once
#include "outdoor/OutdoorSheetData.h"
#include "ui/framework/sheets/Sheet.h"

// The sheets of the forests, of those who work there, and of the vehicles. What they show is bound to their
// data.

namespace Corvane {

/// All forests. It leads to the people, the trucks and the trees.
class ForestSheet : public Sheet<ForestSheetData> {
  DESCRIBED(ForestSheet, Sheet<ForestSheetData>)

 public:
  void ShowWorkers();
  void ShowTrucks();
  void ShowTreeSpecies();
};

class TreeSpeciesSheet : public Sheet<TreeSpeciesSheetData> {
  DESCRIBED(TreeSpeciesSheet, Sheet<TreeSpeciesSheetData>)
};

class WorkerSheet : public Sheet<WorkerSheetData> {
  DESCRIBED(WorkerSheet, Sheet<WorkerSheetData>)
};

class TruckGroupSheet : public Sheet<TruckGroupSheetData> {
  DESCRIBED(TruckGroupSheet, Sheet<TruckGroupSheetData>)
};

class ForkliftSheet : public Sheet<ForkliftSheetData> {
  DESCRIBED(ForkliftSheet, Sheet<ForkliftSheetData>)
};

}  // namespace Corvane
