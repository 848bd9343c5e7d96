#include "factory/machines/MachineSheetDataProvider.h"

#include "engine/reflect/Describe.h"

DESCRIBE(MachineSheetDataProvider) {}
