#include "services/persistence/server/Authentication.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Authentication {

DESCRIBE(IAuthService) {
  type.Property<&IAuthService::Initialized>("Initialized");
  type.Property<&IAuthService::IsAvailable>("IsAvailable");
  type.Property<&IAuthService::UserId>("UserId");
  type.Property<&IAuthService::IsSignedIn>("IsSignedIn");
  type.Property<&IAuthService::IsAnonymous>("IsAnonymous");
}

}  // namespace Corvane::Authentication
