#pragma once
#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"

namespace Corvane {

/// An offer runs once under each value of its token.
class ITokenValue {
 public:
  virtual ~ITokenValue() = default;
  virtual std::string Key() const = 0;
  virtual bool IsConstant() const = 0;
  virtual std::string Value() const = 0;
};

class IOfferTokenProvider {
 public:
  virtual ~IOfferTokenProvider() = default;
  /// Gives a new value to all tokens that can change.
  virtual void Generate() = 0;
  /// Null for an unknown key.
  virtual const ITokenValue* Get(std::string_view key) const = 0;
  virtual std::vector<std::string> Keys() const = 0;
};

/// Holds the tokens. Those that change do so with each event that the player joins, and their values stay on
/// the device.
class OfferTokenProvider : public engine::Asset,
                           public IOfferTokenProvider,
                           public Idle::IWorldHooker,
                           public Idle::IWorldWakeup {
  DESCRIBED(OfferTokenProvider, engine::Asset)

 public:
  class TokenValue : public ITokenValue {
    DESCRIBED(TokenValue)

   public:
    std::string key;
    bool constant = false;

    std::string Key() const override { return key; }
    bool IsConstant() const override { return constant; }
    std::string Value() const override;
    void Draw() const;
  };

  bool ensureNonEmpty = false;  // without a value, an offer could begin again and again
  std::vector<TokenValue> tokens;

  void Generate() override;
  const ITokenValue* Get(std::string_view key) const override;
  std::vector<std::string> Keys() const override;

  void OnBeforeJoinEvent() override { Generate(); }
  void Wakeup(Idle::World* world) override;
  void Shutdown() override {}
};

/// Names a token.
struct OfferTokenSelector {
  DESCRIBED(OfferTokenSelector)

  engine::Ref<engine::Asset> provider;  // an IOfferTokenProvider
  std::string key;

  /// Null without one.
  const ITokenValue* Token() const;
};

}  // namespace Corvane
