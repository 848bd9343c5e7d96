#pragma once
#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>

#include "server/storage/Storage.h"
#include "services/persistence/server/host/ServerKey.h"

namespace Corvane::Server {

/// What the game's server does for players who have signed in: it knows their accounts, and keeps a backup of
/// each one's game. It remembers nothing by itself, so that several can share a storage. Any thread may ask.
///
/// An account begins with the first login of its token, of which only a hash is kept. It has one session,
/// which the latest login began: whoever plays on elsewhere is told that his has expired, and goes on with
/// the newer game. A question that comes again is answered, but changes nothing, and neither does one whose
/// sender has given up: his next one may be there already.
class GameServer {
 public:
  static constexpr std::size_t kLargestBackup = 8 << 20;  // bytes

  explicit GameServer(Storage& storage);

  /// What a game posts: the question, its signature, for a login the key of the session, and a backup.
  struct Form {
    std::string q, s, sk, data;
    std::function<bool()> isAwaited = {};  // as Storage wants it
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
  static Answer Try(const char* what, const std::function<Answer()>& answer);
  Storage::Session Find(const std::string& account, double now);
  /// Also what he asks, once it is clear that he does.
  Storage::Question FindSender(const std::string& token, const Form& form, double now,
                               nlohmann::json& question);
  Answer Backup(const std::string& account, const std::string& key);

  Storage& storage_;
  ServerKey key_;
};

}  // namespace Corvane::Server
