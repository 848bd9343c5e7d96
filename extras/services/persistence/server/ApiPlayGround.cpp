#include "services/persistence/server/ApiPlayGround.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Server {

DESCRIBE(ApiPlayGround) {}

}  // namespace Corvane::Server
