#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/object/Static.h"
#include "services/persistence/server/Authentication.h"
#include "services/persistence/server/CloudSave.h"
#include "services/persistence/server/EventResponseData.h"
#include "services/persistence/server/ProgressData.h"

namespace Corvane::Server {

/// Speaks with the game's server. This edition has no accounts to sign in with, so nobody but events is asked
/// about in play; what concerns accounts works for whoever sets Auth and calls Bootstrap at the start.
class Client : public engine::Object {
 public:
  using Completion = std::function<void(bool)>;
  static Client& Instance() { return engine::Static<Client>(); }

  static constexpr bool Online() { return false; }
  static void SetOnline(bool /*online*/) {}  // it never is in this edition
  static constexpr bool CanUpload() { return false; }
  static constexpr bool CanProgress() { return false; }
  static constexpr bool CanEvent() { return false; }
  static constexpr bool CanPurchasing() { return false; }

  // ---- accounts

  /// A step of what takes several.
  enum class Flag : std::int32_t {
    None = 0,
    Begin = 1,
    Handshake = 2,
    SignIn = 4,
    Download = 8,
    Upload = 16,
    Progress = 32,
    Bootstrap = Begin | Handshake | SignIn | Download,
    ChangeProvider = Begin | SignIn | Download | Upload | Progress
  };

  /// How far it has come.
  class State {
   public:
    State(Flag required, engine::Event<>& changed) : required_(Bits(required)), changed_(changed) {}
    bool Empty() const { return current_ == 0; }
    bool Allow() const { return (required_ & ~current_) == 0; }
    bool Loaded(Flag flag) const { return current_ & Bits(flag); }
    bool Require(Flag flag) const { return required_ & Bits(flag); }
    void Update(Flag flag) { Set(current_ | Bits(flag), current_ | Bits(flag)); }
    void Restore() { Set(cache_, cache_); }
    void Clear() { Set(0, 0); }
    void ClearCurrent() { Set(0, cache_); }
    void ClearCache() { Set(current_, 0); }
    /// Another attempt, which goes on where the last one failed.
    void Begin() { cache_ ? Restore() : Update(Flag::Begin); }

   private:
    static std::int32_t Bits(Flag flag) { return static_cast<std::int32_t>(flag); }
    void Set(std::int32_t current, std::int32_t cache);

    std::int32_t required_, current_ = 0, cache_ = 0;  // the cache outlives a failed attempt
    engine::Event<>& changed_;
  };

  std::shared_ptr<Authentication::IAuthService> Auth;  // null in this edition
  engine::Event<> OnStateChanged;                      // of the two below

  /// Of the universal storage and both worlds. There has to be a ResourceProxy.
  Corvane::CloudSave& CloudSave();

  bool CanBootstrap() const { return bootstrapState_.Empty(); }
  bool CanChangeProvider() const { return bootstrapState_.Empty() && changeProviderState_.Empty(); }
  /// Signs the player in again, and brings his game back if this device has lost it, or if he has played on
  /// elsewhere since his session expired. Before the universe begins nobody notices.
  void Bootstrap(Completion onCompleted = {});
  /// Signs him in elsewhere. The game of that account takes the place of this one, which stays with the
  /// account before; one that has none yet takes the present game along. A failure changes nothing.
  void ChangeProvider(Authentication::AuthProvider provider, Completion onCompleted = {});
  /// The server no longer knows him: the game has to start again.
  void OnSessionExpired(ErrorCode errorCode);
  bool IsSessionOver() const { return isSessionOver_; }

  // ---- what play tells the server: nothing in this edition

  static void Upload(const Completion& /*onCompleted*/ = {}) {}
  static void Progress(const ProgressData& /*data*/, const Completion& /*onCompleted*/ = {}) {}
  static void Purchase(const std::string& /*status*/, const std::string& /*productId*/,
                       const std::string& /*transactionId*/, const std::string& /*currency*/, float /*price*/,
                       float /*priceUSD*/, bool /*lte*/) {}

  // ---- events

  /// The timed events that there are; nothing when they could not be fetched, and within the call when nobody
  /// can be asked.
  static void GetChinaCurrentEvent(
      std::function<void(std::optional<std::vector<EventResponseData>>)> onCompleted);

  // The server follows no single player in his events: these answer within the call, the first three that all
  // is well, and the others that nobody is there.
  using Answered = std::function<void(ResponseData)>;
  static void JoinEvent(const std::string& eventId, const Answered& onCompleted = {});
  static void UpdateEventScore(const std::string& eventId, double score, const Answered& onCompleted = {});
  static void ClaimEventReward(const std::string& eventId, const Answered& onCompleted = {});
  static void GetCurrentEvent(const std::function<void(EventResponseData)>& onCompleted = {});
  static void RedeemEventReward(const std::string& eventId,
                                const std::function<void(EventRedeemRewardResponseData)>& onCompleted = {});
  /// Does nothing.
  static void AdjustCurrentEvent(float /*dt*/,
                                 const std::function<void(EventAdjustResponseData)>& /*onCompleted*/ = {}) {}

 private:
  struct Procedure;
  void Run(const std::shared_ptr<Procedure>& procedure);
  static void Finish(Procedure& procedure, bool isDone);
  void ValidateData();

  std::optional<Corvane::CloudSave> cloudSave_;
  bool isSessionOver_ = false;
  State bootstrapState_{Flag::Bootstrap, OnStateChanged};
  State changeProviderState_{Flag::ChangeProvider, OnStateChanged};
};

}  // namespace Corvane::Server
