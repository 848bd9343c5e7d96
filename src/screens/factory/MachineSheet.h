#pragma once
#include "screens/factory/AMachineSheet.h"

namespace Corvane {

/// The sheet of a machine in one of the lines, or of its empty place.
class MachineSheet : public AMachineSheet<MachineSheetData> {
  DESCRIBED(MachineSheet, AMachineSheet<MachineSheetData>)
};

/// The same for a machine that prepares logs.
class PeelingSheet : public AMachineSheet<PeelingSheetData> {
  DESCRIBED(PeelingSheet, AMachineSheet<PeelingSheetData>)
};

}  // namespace Corvane
