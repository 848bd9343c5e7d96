#pragma once
#include "engine/object/Event.h"

namespace Corvane::Server {

/// Tells when another copy of the saved game takes the place of the present one. There are no copies yet.
struct CloudSave {
  engine::Event<> OnReloadBegin;  // nothing has changed so far
  engine::Event<> OnReloadEnd;    // the storages hold the other copy
};

}  // namespace Corvane::Server
