#pragma once
#include "services/persistence/PersistentData.h"

namespace Corvane {

/// A list of the universal storage, to be read and changed. Something else in its place is no loss: the files
/// are kept as they are.
PersistentDataList& StoredList(std::string_view key);

}  // namespace Corvane
