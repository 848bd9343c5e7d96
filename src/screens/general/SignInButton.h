#pragma once
#include "screens/widgets/RippleBase.h"
#include "services/persistence/server/Authentication.h"
#include "ui/framework/IDataProvider.h"

namespace Corvane::Authentication {

/// Signs the player in with one provider, or back to the account of his device when he is signed in with
/// that. It is not there where nobody supports the provider.
class SignInButton : public RippleBase, public IDataProvider {
  DESCRIBED(SignInButton, RippleBase, IDataProvider)

 public:
  AuthProvider provider = AuthProvider::Device;

  /// The player is signed in with it.
  bool IsCurrent() const;
  bool IsAvailable() const;
  bool IsSupported() const;

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }

  void OnEnable() override;
  void OnDisable() override;

 protected:
  void OnClicked() override;

 private:
  void ChangeProvider(AuthProvider next);
};

}  // namespace Corvane::Authentication
