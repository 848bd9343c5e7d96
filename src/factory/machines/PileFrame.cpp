#include "factory/machines/PileFrame.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorage.h"

DESCRIBE(PileFrame) {}

bool PileFrame::HasContent() const { return !Owner().GetInParents<AStorage>()->Packages().empty(); }
