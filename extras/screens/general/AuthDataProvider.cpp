#include "screens/general/AuthDataProvider.h"

#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "services/persistence/server/Client.h"

namespace Corvane::Authentication {

DESCRIBE(AuthDataProvider) {}

const engine::Type* AuthDataProvider::GetDataType() const { return &engine::TypeOf<IAuthService>(); }
engine::Value AuthDataProvider::GetData() const { return Server::Client::Instance().Auth.get(); }

void AuthDataProvider::Listen(bool listen) {
  if (const auto& service = Server::Client::Instance().Auth) {
    Follow<&AuthDataProvider::TriggerChangeAll>(service->OnStateChanged, this, listen);
  }
}

}  // namespace Corvane::Authentication
