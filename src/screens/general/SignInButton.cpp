#include "screens/general/SignInButton.h"

#include "app/world/LifecycleHelper.h"
#include "app/world/Utils.h"
#include "engine/reflect/Describe.h"
#include "services/persistence/server/Client.h"
#include "services/persistence/server/CloudSettings.h"
#include "ui/framework/BlockUI.h"

namespace Corvane::Authentication {

using Server::Client;

DESCRIBE(SignInButton) {
  type.Field<&SignInButton::provider>("provider");
  type.Property<&SignInButton::IsCurrent>("IsCurrent");
  type.Property<&SignInButton::IsAvailable>("IsAvailable");
  type.Property<&SignInButton::IsSupported>("IsSupported");
}

bool SignInButton::IsCurrent() const {
  const auto& service = Client::Instance().Auth;
  return service && !service->Token().empty() && CloudSettings::LastAuthProvider() == provider;
}
bool SignInButton::IsAvailable() const {
  const auto& service = Client::Instance().Auth;
  return service && service->IsAvailable() && Client::Instance().CanChangeProvider();
}
bool SignInButton::IsSupported() const {
  const auto& service = Client::Instance().Auth;
  return service && service->IsSupported(provider);
}

void SignInButton::OnEnable() {
  if (!IsSupported()) return Owner().SetActive(false);
  RippleBase::OnEnable();
  Client::Instance().OnStateChanged.Set<&SignInButton::TriggerChangeAll>(this);
  TriggerChangeAll();
}
void SignInButton::OnDisable() {
  RippleBase::OnDisable();
  Client::Instance().OnStateChanged.Remove<&SignInButton::TriggerChangeAll>(this);
}

void SignInButton::OnClicked() {
  if (!IsAvailable() || !IsSupported()) return;
  LifecycleHelper::PrepareForProviderChange();
  LifecycleHelper::SaveAllData();
  ChangeProvider(IsCurrent() ? AuthProvider::Device : provider);
}

/// The game of the other account closes all popups, and this button may end with them: the rest comes all the
/// same.
void SignInButton::ChangeProvider(AuthProvider next) {
  constexpr const char* kBlocker = "SignInButton";
  if (BlockUI* block = BlockUI::Current()) block->RegisterBlocker(kBlocker);
  Client::Instance().ChangeProvider(next, [self = engine::Ref(this)](bool isDone) {
    if (BlockUI* block = BlockUI::Current()) block->UnregisterBlocker(kBlocker);
    if (!isDone && !Client::Instance().IsSessionOver()) ::Utils::ShowOfflineAlert();  // he knows that one
    if (self) self->TriggerChangeAll();
  });
  TriggerChangeAll();
}

}  // namespace Corvane::Authentication
