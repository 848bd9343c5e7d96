#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"

namespace Corvane::Authentication {

/// Who vouches for a player. The numbers travel, and are stored.
enum class AuthProvider : std::int32_t {
  Anonymous,
  Facebook,
  Google,
  GooglePlay,
  Apple,
  GameCenter,
  Device,  // the account of the device itself
  EmailTest
};
DESCRIBED_ENUM(AuthProvider, Anonymous, Facebook, Google, GooglePlay, Apple, GameCenter, Device, EmailTest)

/// Knows the account that the player is signed in with. Its answers come on the main thread.
class IAuthService {
  DESCRIBED(IAuthService)

 public:
  using Completion = std::function<void(bool)>;

  virtual ~IAuthService() = default;
  virtual bool Initialized() const = 0;
  virtual bool IsAvailable() const = 0;  // he can sign in now
  virtual std::string UserId() const = 0;
  virtual std::string Token() const = 0;  // by which the game's server knows the account; empty without one
  virtual bool IsSignedIn() const = 0;
  virtual bool IsAnonymous() const = 0;

  virtual void Initialize(Completion onCompleted) = 0;
  /// The player may end up with another account. When it fails, the one before stays.
  virtual void SignIn(AuthProvider provider, Completion onCompleted) = 0;
  /// Without asking him anything.
  virtual void SilentSignIn(Completion onCompleted) = 0;
  virtual void SignOut(Completion onCompleted) = 0;
  virtual bool IsSupported(AuthProvider provider) const = 0;

  engine::Event<> OnUserChanged, OnTokenChanged, OnStateChanged;
};

}  // namespace Corvane::Authentication
