#include "server/storage/Storage.h"

#include <soci/postgresql/soci-postgresql.h>
#include <soci/soci.h>
#include <soci/sqlite3/soci-sqlite3.h>

#include <array>
#include <boost/algorithm/hex.hpp>
#include <filesystem>
#include <iterator>
#include <mutex>
#include <unordered_map>

#include "engine/platform/Files.h"
#include "engine/text/Format.h"

namespace Corvane::Server {

using soci::into, soci::use;

namespace {

constexpr std::size_t kConnections = 12;  // of each server, at most
constexpr int kLastKeys = 1000;           // a week has fewer logins
constexpr std::size_t kLarge = 1 << 20;   // bytes; a game has less than a tenth

/// Of one account: the newest backups, of so many devices and bytes.
constexpr int kMostBackups = 20, kMostBytes = 32 << 20;

/// Neither a PostgreSQL that cannot be reached, nor a server that stands still in the middle of a change,
/// holds up anybody for longer than the game waits. Whoever waits for an account gives up before that server
/// loses it: he may stand still himself.
constexpr const char* kLimits =
    "?connect_timeout=4&tcp_user_timeout=4000&keepalives_idle=4&keepalives_interval=1"
    "&options=-cstatement_timeout%3D4000%20-clock_timeout%3D3000"
    "%20-cidle_in_transaction_session_timeout%3D4000";

/// How the tables have come about. Steps are only added, at the end. {0} is a number that the database gives
/// to a new row, {1} holds bytes, and {2} keeps small rows in their index.
constexpr const char* kSteps[]{
    "CREATE TABLE kept (name TEXT PRIMARY KEY, value TEXT NOT NULL)",
    // `key`, `ends` and `device` belong to the session; `backup` names the device whose backup counts.
    "CREATE TABLE accounts (id {0} PRIMARY KEY, hash TEXT NOT NULL UNIQUE, began DOUBLE PRECISION NOT NULL,"
    " key TEXT NOT NULL, ends DOUBLE PRECISION NOT NULL, device TEXT NOT NULL, backup TEXT, progress TEXT)",
    // With which an account has ever logged in.
    "CREATE TABLE keys (account BIGINT NOT NULL, key TEXT NOT NULL, ends DOUBLE PRECISION NOT NULL,"
    " PRIMARY KEY (account, key)){2}",
    // Of the present session.
    "CREATE TABLE questions (account BIGINT NOT NULL, signature TEXT NOT NULL,"
    " PRIMARY KEY (account, signature)){2}",
    "CREATE TABLE backups (account BIGINT NOT NULL, device TEXT NOT NULL, saved DOUBLE PRECISION NOT NULL,"
    " meta TEXT NOT NULL, data {1} NOT NULL, PRIMARY KEY (account, device))",
};

/// What `address` says itself counts.
std::string WithLimits(const std::string& address) {
  const std::size_t own = address.find('?');
  return address.substr(0, own) + kLimits + (own == address.npos ? "" : "&" + address.substr(own + 1));
}

/// Of all that the library says about a connection: what the last machine has answered. If none has, it is
/// what went wrong before, up to the first quotation: that can be a part of a password.
std::string ReasonOf(const std::string& message) {
  const std::string answered = " failed: ";
  const std::size_t line = message.find('\n') + 1, answer = message.rfind(answered);
  if (answer == message.npos) return message.substr(line, message.find_first_of("\"\n", line) - line);
  const std::size_t begin = answer + answered.size();
  return message.substr(begin, message.find('\n', begin) - begin);
}

void Open(const std::string& database, bool isShared, soci::session& sql) {
  sql.close();
  if (isShared) {
    try {
      sql.open(soci::postgresql, WithLimits(database));
    } catch (const soci::soci_error& error) {
      throw std::runtime_error("The database can't be reached: " + ReasonOf(error.get_error_message()));
    }
    sql << "SET client_min_messages = warning";
  } else {
    sql.open(soci::sqlite3, "db=\"" + database + "\" timeout=4");
    sql << "PRAGMA journal_mode=WAL";
    sql << "PRAGMA synchronous=normal";  // Change waits for the disk, when it holds up nobody any more
  }
}

void ExpectSomebody(const Storage::Waiting& isAwaited) {
  if (isAwaited && !isAwaited()) throw Storage::NobodyWaits();
}

}  // namespace

struct Storage::Connections {
  /// With each connection stay the statements that the database has prepared for it.
  using Statements = std::unordered_map<std::string, soci::statement>;

  /// What is large has many times its size on the way to the database and back. So it goes alone.
  std::unique_lock<std::timed_mutex> Admit(std::size_t bytes) {
    std::unique_lock turn(large, std::defer_lock);
    if (bytes > kLarge && !turn.try_lock_for(std::chrono::seconds(4))) {
      throw std::runtime_error("There are too many large backups");
    }
    return turn;
  }

  std::timed_mutex large;  // held by whoever has something of that kind
  soci::connection_pool pool{kConnections};
  std::array<Statements, kConnections> statements;
};

/// One of them, as long as somebody asks.
class Storage::Connection {
 public:
  explicit Connection(Connections& all)
      : pool_(all.pool), place_(pool_.lease()), statements_(all.statements[place_]), sql(pool_.at(place_)) {}
  ~Connection() {
    if (isSwollen_) {
      Forget();
      sql.close();
    }
    pool_.give_back(place_);
  }

  struct Result {
    bool isFound;  // a row, which is in the variables now
    long long changed;
  };
  /// Asks for one row, or changes something. `parts` are into(variable) and use(value).
  template <class... Parts> Result Run(const std::string& text, const Parts&... parts) {
    const auto [found, isNew] = statements_.try_emplace(text, sql);
    soci::statement& statement = found->second;
    if (isNew) {
      statement.alloc();
      statement.prepare(text);
    }
    (statement.exchange(parts), ...);
    statement.define_and_bind();
    const bool isFound = statement.execute(true);
    if (isFound) statement.fetch();  // SQLite lets go of the tables when no row is left
    const Result result{isFound, statement.get_affected_rows()};
    statement.bind_clean_up();
    return result;
  }
  /// After an error no statement can be relied on; and none outlives its connection.
  void Forget() { statements_.clear(); }
  /// The library of PostgreSQL keeps the memory for what was large until its connection ends.
  void Carry(std::size_t bytes) {
    if (bytes > kLarge && sql.get_backend_name() == "postgresql") isSwollen_ = true;
  }

 private:
  soci::connection_pool& pool_;
  const std::size_t place_;
  Connections::Statements& statements_;
  bool isSwollen_ = false;

 public:
  soci::session& sql;  // for what is asked rarely, or has many rows
};

Storage::Storage(const std::string& database)
    : database_(database),
      isShared_(database.starts_with("postgresql://")),
      connections_(std::make_unique<Connections>()) {
  UpdateTables();
  if (isShared_) return;
  log_ = database + "-wal";
  engine::FlushToDisk(std::filesystem::absolute(database).parent_path());
}
Storage::~Storage() = default;

/// Connections are made when they are needed: many servers may share the database. One that was lost is made
/// anew, once.
template <class F> auto Storage::Ask(const F& ask) {
  Connection connection(*connections_);
  for (bool isAgain = false;; isAgain = true) {
    try {
      if (isAgain || !connection.sql.get_backend()) Open(database_, isShared_, connection.sql);
      return ask(connection);
    } catch (const soci::soci_error& error) {
      connection.Forget();
      if (!isAgain && !connection.sql.is_connected()) continue;
      // All that what() adds are keys and games.
      const std::string message = error.get_error_message();
      throw std::runtime_error("The database fails: " + message.substr(0, message.find('\n')));
    } catch (...) {
      connection.Forget();
      throw;
    }
  }
}

/// All that `change` does, or nothing if it returns false. That may be because another call has done it: its
/// work has to be on the disk as well before anybody relies on it.
template <class F> bool Storage::Change(const F& change) {
  const bool isDone = Ask([&change](Connection& connection) {
    soci::transaction transaction(connection.sql);
    const bool isDone = change(connection);
    if (isDone) transaction.commit();
    return isDone;
  });
  if (!log_.empty() && !engine::FlushToDisk(log_)) throw std::runtime_error("The disk fails");
  return isDone;
}

void Storage::UpdateTables() {
  Change([this](Connection& connection) {
    soci::session& sql = connection.sql;
    if (isShared_) {
      sql << "SET LOCAL statement_timeout = 0; SET LOCAL lock_timeout = 0";
      sql << "SELECT pg_advisory_xact_lock(1)";  // others may start at the same time
    }
    sql << "CREATE TABLE IF NOT EXISTS steps (number INTEGER PRIMARY KEY)";
    int done = 0;
    sql << "SELECT COUNT(*) FROM steps", into(done);
    for (; done < static_cast<int>(std::size(kSteps)); ++done) {
      sql << engine::Format(kSteps[done], isShared_ ? "BIGSERIAL" : "INTEGER", isShared_ ? "BYTEA" : "BLOB",
                            isShared_ ? "" : " WITHOUT ROWID");
      sql << "INSERT INTO steps VALUES (:number)", use(done);
    }
    return true;
  });
}

void Storage::Check() {
  Ask([](Connection& connection) {
    int steps = 0;
    return connection.Run("SELECT COUNT(*) FROM steps", into(steps));
  });
}

std::string Storage::Keep(const std::string& name, const std::function<std::string()>& make) {
  const auto find = [&name](Connection& connection) {
    std::string value;
    connection.Run("SELECT value FROM kept WHERE name = :name", into(value), use(name));
    return value;
  };
  const std::string kept = Ask(find);
  if (!kept.empty()) return kept;
  const std::string value = make();
  Change([&](Connection& connection) {
    connection.Run("INSERT INTO kept VALUES (:name, :value) ON CONFLICT DO NOTHING", use(name), use(value));
    return true;
  });
  return Ask(find);  // another server may have been faster
}

// ---- sessions

std::optional<Storage::Session> Storage::Find(const std::string& account) {
  return Ask([&account](Connection& connection) {
    Session session;
    const auto result =
        connection.Run("SELECT key, ends, device FROM accounts WHERE hash = :account", into(session.key),
                       into(session.end), into(session.device), use(account));
    return result.isFound ? std::optional(session) : std::nullopt;
  });
}

std::vector<std::string> Storage::LastKeys(const std::string& account) {
  return Ask([&account](Connection& connection) {
    std::vector<std::string> keys(kLastKeys);
    connection.sql << "SELECT k.key FROM keys k JOIN accounts a ON k.account = a.id WHERE a.hash = :account"
                      " ORDER BY k.ends DESC",
        into(keys), use(account);
    return keys;
  });
}

bool Storage::Begin(const std::string& account, const Session& session, double now,
                    const Waiting& isAwaited) {
  return Change([&](Connection& connection) {
    long long id = 0;
    connection.Run(
        "INSERT INTO accounts (hash, began, key, ends, device)"
        " VALUES (:account, :now, :key, :ends, :device) ON CONFLICT (hash)"
        " DO UPDATE SET key = excluded.key, ends = excluded.ends, device = excluded.device RETURNING id",
        into(id), use(account), use(now), use(session.key), use(session.end), use(session.device));
    ExpectSomebody(isAwaited);
    connection.Run("DELETE FROM questions WHERE account = :id", use(id));
    const auto result = connection.Run("INSERT INTO keys VALUES (:id, :key, :ends) ON CONFLICT DO NOTHING",
                                       use(id), use(session.key), use(session.end));
    return result.changed > 0;
  });
}

// ---- questions
// PostgreSQL gets a large value and the word to use it one after the other, and waits for the word without
// end. So the statement with such a value comes first, when the change holds nothing that others need.

/// `save` gives the account, or 0 when the session is over.
template <class F> Storage::Outcome Storage::Accept(const Question& question, const F& save) {
  Outcome outcome{};
  Change([&](Connection& connection) {
    const long long id = save(connection);
    if (!id) {
      outcome = Outcome::SessionIsOver;
      return false;
    }
    ExpectSomebody(question.isAwaited);
    const auto added = connection.Run("INSERT INTO questions VALUES (:id, :signature) ON CONFLICT DO NOTHING",
                                      use(id), use(question.signature));
    const bool isNew = added.changed > 0;
    outcome = isNew ? Outcome::Saved : Outcome::WasSaved;
    return isNew;
  });
  return outcome;
}

Storage::Outcome Storage::SaveProgress(const Question& question, const std::string& progress) {
  return Accept(question, [&](Connection& connection) {
    long long id = 0;
    connection.Run(
        "UPDATE accounts SET progress = :progress WHERE hash = :account AND key = :key RETURNING id",
        into(id), use(progress), use(question.account), use(question.key));
    return id;
  });
}

Storage::Outcome Storage::SaveBackup(const Question& question, const std::string& meta,
                                     const std::string& data) {
  const std::string bytes = isShared_ ? "BYTEA" : "BLOB";
  const auto turn = connections_->Admit(data.size());
  const std::string packed = Pack(data);
  return Accept(question, [&](Connection& connection) {
    connection.Carry(data.size());
    connection.Run("INSERT INTO backups SELECT id, device, :now, :meta, CAST(:data AS " + bytes +
                       ") FROM accounts WHERE hash = :account AND key = :key ON CONFLICT (account, device)"
                       " DO UPDATE SET saved = excluded.saved, meta = excluded.meta, data = excluded.data",
                   use(question.now), use(meta), use(packed), use(question.account), use(question.key));
    long long id = 0;
    std::string device;
    // Whoever else would change this account waits from here on.
    connection.Run(
        "UPDATE accounts SET backup = device WHERE hash = :account AND key = :key RETURNING id, device",
        into(id), into(device), use(question.account), use(question.key));
    connection.Run(
        "DELETE FROM backups WHERE account = :id AND device IN (SELECT device FROM"
        " (SELECT device, COUNT(*) OVER newest AS number, SUM(LENGTH(data)) OVER newest AS bytes"
        " FROM backups WHERE account = :same WINDOW newest AS"
        " (ORDER BY CASE device WHEN :device THEN 0 ELSE 1 END, saved DESC, device)) AS counted"
        " WHERE number > :backups OR bytes > :bytes)",
        use(id), use(id), use(device), use(kMostBackups), use(kMostBytes));
    return id;
  });
}

std::optional<std::string> Storage::Backup(const std::string& account) {
  long long size = 0;
  std::string data;
  const auto find = [&](const std::string& what, auto& value) {
    return Ask([&](Connection& connection) {
      connection.Carry(size);
      return connection
          .Run("SELECT " + what +
                   " FROM accounts a JOIN backups b ON b.account = a.id AND b.device = a.backup"
                   " WHERE a.hash = :account",
               into(value), use(account))
          .isFound;
    });
  };
  if (!find("LENGTH(b.data)", size)) return std::nullopt;
  const auto turn = connections_->Admit(size);
  return find("b.data", data) ? std::optional(Unpack(std::move(data))) : std::nullopt;
}

// PostgreSQL takes and gives bytes as text: \x and their digits.

std::string Storage::Pack(const std::string& bytes) const {
  if (!isShared_) return bytes;
  std::string text(2 + 2 * bytes.size(), 'x');
  text[0] = '\\';
  boost::algorithm::hex(bytes.begin(), bytes.end(), text.begin() + 2);
  return text;
}
std::string Storage::Unpack(std::string bytes) const {
  if (!isShared_) return bytes;
  std::string plain(bytes.size() / 2 - 1, '\0');
  boost::algorithm::unhex(bytes.begin() + 2, bytes.end(), plain.begin());
  return plain;
}

}  // namespace Corvane::Server
