#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Marks a place of the scene at which the sheet of a machine is opened.
class MachineSheetDataProvider : public engine::Component {
  DESCRIBED(MachineSheetDataProvider, engine::Component)
};
