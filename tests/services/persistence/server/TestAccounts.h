#pragma once
#include <map>

#include "services/persistence/server/Api.h"
#include "services/persistence/server/BackupResponse.h"
#include "services/persistence/server/CloudSettings.h"

/// Knows two accounts: that of the device, and one by e-mail.
class TestAccounts : public engine::Object, public Corvane::Authentication::IAuthService {
 public:
  using AuthProvider = Corvane::Authentication::AuthProvider;
  explicit TestAccounts(const std::string& device, const std::string& email = "somebody@example.com")
      : tokens_{{AuthProvider::Device, "token of the device " + device},
                {AuthProvider::EmailTest, "token of " + email}} {}

  bool Initialized() const override { return true; }
  bool IsAvailable() const override { return true; }
  std::string UserId() const override { return token; }
  std::string Token() const override { return token; }
  bool IsSignedIn() const override { return !token.empty(); }
  bool IsAnonymous() const override { return isAnonymous; }
  bool IsSupported(AuthProvider provider) const override { return tokens_.contains(provider); }

  void Initialize(Completion onCompleted) override { onCompleted(true); }
  void SilentSignIn(Completion onCompleted) override {
    SignIn(Corvane::CloudSettings::LastAuthProvider(), std::move(onCompleted));
  }
  void SignIn(AuthProvider provider, Completion onCompleted) override {
    namespace Api = Corvane::Server::Api;
    Api::Handshake([this, provider, onCompleted](bool isDone) {
      if (!isDone) return onCompleted(false);
      Api::Login(
          tokens_.at(provider), "", provider, false, true,
          [this, onCompleted](const Corvane::Server::BackupResponse& response, const std::string& used) {
            if (response.IsSuccess()) token = used;
            OnStateChanged();
            onCompleted(response.IsSuccess());
          });
    });
  }
  void SignOut(Completion onCompleted) override {
    token.clear();
    onCompleted(true);
  }

  std::string token;  // of whoever is signed in
  bool isAnonymous = false;

 private:
  std::map<AuthProvider, std::string> tokens_;
};
