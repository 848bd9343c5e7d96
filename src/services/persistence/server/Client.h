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

  Server::CloudSave& CloudSave() { return cloudSave_; }

  int uploads = 0;
  std::vector<ProgressData> progress;

 private:
  Server::CloudSave cloudSave_;
};

}  // namespace Corvane::Server
