#pragma once
#include <functional>
#include <vector>

#include "engine/object/Static.h"
#include "services/persistence/server/CloudSave.h"
#include "services/persistence/server/EventResponseData.h"
#include "services/persistence/server/ProgressData.h"

namespace Corvane::Server {

/// Speaks with the game's server. So far that tells of timed events; the rest only keeps what it is told.
class Client {
 public:
  using Completion = std::function<void(bool)>;
  static Client& Instance() { return engine::Static<Client>(); }

  /// The saved game, as a copy that other devices can have.
  static void Upload(const Completion& /*onCompleted*/ = {}) { ++Instance().uploads; }
  static void Progress(const ProgressData& data, const Completion& /*onCompleted*/ = {}) {
    Instance().progress.push_back(data);
  }

  /// The timed events that there are; nothing when they could not be fetched. The answer comes in a later
  /// frame.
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

  engine::Event<ErrorCode> OnSessionExpired;  // the server no longer knows the player

  Server::CloudSave& CloudSave() { return cloudSave_; }

  int uploads = 0;
  std::vector<ProgressData> progress;

 private:
  Server::CloudSave cloudSave_;
};

}  // namespace Corvane::Server
