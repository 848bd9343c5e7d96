#pragma once
#include "engine/scene/Component.h"
#include "services/persistence/server/Authentication.h"
#include "ui/framework/IDataProvider.h"

namespace Corvane::Authentication {

/// Shows the state of the player's account.
class AuthDataProvider : public engine::Component, public IDataProvider {
  DESCRIBED(AuthDataProvider, engine::Component, IDataProvider)

 public:
  const engine::Type* GetDataType() const override;
  /// Nothing without an account service.
  engine::Value GetData() const override;

  void OnEnable() override { Listen(true); }
  void OnDisable() override { Listen(false); }

 private:
  void Listen(bool listen);
};

}  // namespace Corvane::Authentication
