#pragma once

namespace ElbrinExtra::StorageUtils {

/// Deletes all that the game has kept on this device.
void ClearPersistentDataPath();

}  // namespace ElbrinExtra::StorageUtils
