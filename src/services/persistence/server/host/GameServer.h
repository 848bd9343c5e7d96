#pragma once
#include <filesystem>
#include <functional>
#include <mutex>
#include <nlohmann/json_fwd.hpp>
#include <string>

#include "services/persistence/server/host/ServerKey.h"

namespace Corvane::Server {

/// What the game's server does for players who have signed in: it knows their accounts, and keeps a backup of
/// each one's game. All of it lies in a folder, so that a restart forgets nobody. Any thread may ask.
///
/// An account begins with the first login of its token. Only a hash of that is kept, and is the name of its
/// files. It has one session, which the latest login began: whoever plays on elsewhere is told that his has
/// expired, and goes on with the newer game.
class GameServer {
 public:
  static constexpr std::size_t kLargestBackup = 8 << 20;  // bytes

  /// Throws when the folder cannot be used.
  explicit GameServer(const std::filesystem::path& folder);

  /// What a game posts: the question, its signature, for a login the key of the session, and a backup.
  struct Form {
    std::string q, s, sk, data;
  };
  struct Answer {
    std::string body;
    std::string signature = {};  // of a body that is a backup; in JSON it stands inside
  };

  // `token` is that of the account, and `now` counts the seconds since 1970 UTC.
  Answer Handshake() const;
  Answer Time(const std::string& t0, double now) const;
  Answer Login(const Form& form, double now);
  Answer Download(const std::string& token, double now);
  Answer Upload(const std::string& token, const Form& form, double now);
  Answer Progress(const std::string& token, const Form& form, double now);

 private:
  struct Account;
  Answer Try(const std::function<Answer()>& answer);
  Account Find(const std::string& token) const;
  /// Also what he asks, once it is clear that he does.
  Account FindSender(const std::string& token, const Form& form, double now, nlohmann::json& question) const;
  void Save(const Account& account) const;
  Answer Backup(const Account& account) const;

  std::filesystem::path folder_;
  ServerKey key_;
  std::mutex mutex_;
};

}  // namespace Corvane::Server
