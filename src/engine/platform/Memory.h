#pragma once

namespace engine {

/// Gives memory that nothing uses any more back to the system. It takes some milliseconds: call it while
/// nobody watches, after much has ended.
void FreeUnused();

}  // namespace engine
