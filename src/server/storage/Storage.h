#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace Corvane::Server {

/// What the server has to remember, in a database: a file of SQLite, or a PostgreSQL, which several servers
/// can share. Any thread may ask. A change is on the disk when its call returns; what goes wrong is thrown.
class Storage {
 public:
  /// `database` begins with postgresql://, or is the path of a file. Its tables are made or brought up to
  /// date.
  explicit Storage(const std::string& database);
  ~Storage();

  /// Throws when the database does not answer.
  void Check();
  /// What is kept under that name. If there is nothing, that is what `make` gives.
  std::string Keep(const std::string& name, const std::function<std::string()>& make);

  // ---- accounts, which are known by a hash of their token

  struct Session {
    std::string key;
    double end = 0;           // seconds since 1970 UTC
    std::string device = {};  // on which he plays
  };
  /// The one that the latest login began. Nothing when there is no such account.
  std::optional<Session> Find(const std::string& account);
  /// Of the last sessions, the newest first: all that anybody may still play in.
  std::vector<std::string> LastKeys(const std::string& account);
  /// Whether somebody still waits for the answer; without this, somebody does. If not, he may have sent
  /// something newer: then nothing changes, and NobodyWaits is thrown.
  using Waiting = std::function<bool()>;
  struct NobodyWaits : std::runtime_error {
    NobodyWaits() : runtime_error("Nobody waits for it any more") {}
  };
  /// Takes the place of the session before; the first one begins the account. False, and nothing changes,
  /// when a session had that key already.
  bool Begin(const std::string& account, const Session& session, double now, const Waiting& isAwaited = {});

  /// What is asked in a session changes something once.
  struct Question {
    std::string account, key;
    std::string signature;  // no other question has it
    double now = 0;
    Waiting isAwaited = {};
  };
  enum class Outcome { Saved, WasSaved, SessionIsOver };
  Outcome SaveProgress(const Question& question, const std::string& progress);
  /// In place of the last one of the same device. Of each account only the newest are kept, more than anybody
  /// plays on.
  Outcome SaveBackup(const Question& question, const std::string& meta, const std::string& data);
  /// The one that was saved last, on whatever device.
  std::optional<std::string> Backup(const std::string& account);

 private:
  struct Connections;
  class Connection;
  template <class F> auto Ask(const F& ask);
  template <class F> bool Change(const F& change);
  template <class F> Outcome Accept(const Question& question, const F& save);
  void UpdateTables();
  std::string Pack(const std::string& bytes) const;
  std::string Unpack(std::string bytes) const;

  const std::string database_;
  const bool isShared_;
  std::string log_;  // the file to which SQLite writes changes first; empty for another database
  std::unique_ptr<Connections> connections_;
};

}  // namespace Corvane::Server
