#include "server/storage/Storage.h"

#include <soci/postgresql/soci-postgresql.h>
#include <soci/soci.h>
#include <soci/sqlite3/soci-sqlite3.h>

#include <boost/algorithm/hex.hpp>
#include <filesystem>
#include <iterator>

#include "engine/platform/Files.h"
#include "engine/text/Format.h"

namespace Corvane::Server {

using soci::into, soci::use;

namespace {

constexpr std::size_t kConnections = 12;  // of each server
constexpr int kLastKeys = 4;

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

/// How many rows it has changed.
template <class... Values>
long long Run(soci::session& sql, const std::string& text, const Values&... values) {
  auto prepared = (sql.prepare << text);
  (static_cast<void>(prepared, use(values)), ...);
  soci::statement statement(prepared);
  statement.execute(true);
  return statement.get_affected_rows();
}

}  // namespace

Storage::Storage(const std::string& database)
    : isShared_(database.starts_with("postgresql://")),
      connections_(std::make_unique<soci::connection_pool>(kConnections)) {
  for (std::size_t i = 0; i < kConnections; ++i) {
    soci::session& sql = connections_->at(i);
    if (isShared_) {
      sql.open(soci::postgresql, database);
      sql << "SET client_min_messages = warning";
    } else {
      sql.open(soci::sqlite3, "db=\"" + database + "\" timeout=30");
      sql << "PRAGMA journal_mode=WAL";
      sql << "PRAGMA synchronous=normal";  // Change waits for the disk, when it holds up nobody any more
    }
  }
  UpdateTables();
  if (isShared_) return;
  log_ = database + "-wal";
  engine::FlushToDisk(std::filesystem::absolute(database).parent_path());
}
Storage::~Storage() = default;

/// A connection that was lost is made anew, once.
template <class F> auto Storage::Ask(const F& ask) {
  soci::session sql(*connections_);
  for (bool isAgain = false;; isAgain = true) {
    try {
      if (isAgain) sql.reconnect();
      return ask(sql);
    } catch (const soci::soci_error& error) {
      if (!isAgain && !sql.is_connected()) continue;
      // All that what() adds are keys and games.
      const std::string message = error.get_error_message();
      throw std::runtime_error("The database fails: " + message.substr(0, message.find('\n')));
    }
  }
}

/// All that `change` does, or nothing if it returns false. That may be because another call has done it: its
/// work has to be on the disk as well before anybody relies on it.
template <class F> bool Storage::Change(const F& change) {
  const bool isDone = Ask([&change](soci::session& sql) {
    soci::transaction transaction(sql);
    const bool isDone = change(sql);
    if (isDone) transaction.commit();
    return isDone;
  });
  if (!log_.empty() && !engine::FlushToDisk(log_)) throw std::runtime_error("The disk fails");
  return isDone;
}

void Storage::UpdateTables() {
  Change([this](soci::session& sql) {
    if (isShared_) sql << "SELECT pg_advisory_xact_lock(1)";  // others may start at the same time
    sql << "CREATE TABLE IF NOT EXISTS steps (number INTEGER PRIMARY KEY)";
    int done = 0;
    sql << "SELECT COUNT(*) FROM steps", into(done);
    for (; done < static_cast<int>(std::size(kSteps)); ++done) {
      sql << engine::Format(kSteps[done], isShared_ ? "BIGSERIAL" : "INTEGER", isShared_ ? "BYTEA" : "BLOB",
                            isShared_ ? "" : " WITHOUT ROWID");
      Run(sql, "INSERT INTO steps VALUES (:number)", done);
    }
    return true;
  });
}

void Storage::Check() {
  Ask([](soci::session& sql) {
    int steps = 0;
    sql << "SELECT COUNT(*) FROM steps", into(steps);
    return steps;
  });
}

std::string Storage::Keep(const std::string& name, const std::function<std::string()>& make) {
  const auto find = [&name](soci::session& sql) {
    std::string value;
    sql << "SELECT value FROM kept WHERE name = :name", into(value), use(name);
    return value;
  };
  const std::string kept = Ask(find);
  if (!kept.empty()) return kept;
  const std::string value = make();
  Change([&](soci::session& sql) {
    return Run(sql, "INSERT INTO kept VALUES (:name, :value) ON CONFLICT DO NOTHING", name, value) > 0;
  });
  return Ask(find);  // another server may have been faster
}

// ---- sessions

std::optional<Storage::Session> Storage::Find(const std::string& account) {
  return Ask([&account](soci::session& sql) {
    Session session;
    sql << "SELECT key, ends, device FROM accounts WHERE hash = :account", into(session.key),
        into(session.end), into(session.device), use(account);
    return sql.got_data() ? std::optional(session) : std::nullopt;
  });
}

std::vector<std::string> Storage::LastKeys(const std::string& account) {
  return Ask([&account](soci::session& sql) {
    std::vector<std::string> keys(kLastKeys);
    sql << "SELECT k.key FROM keys k JOIN accounts a ON k.account = a.id WHERE a.hash = :account"
           " ORDER BY k.ends DESC",
        into(keys), use(account);
    return keys;
  });
}

bool Storage::Begin(const std::string& account, const Session& session, double now) {
  return Change([&](soci::session& sql) {
    long long id = 0;
    sql << "INSERT INTO accounts (hash, began, key, ends, device)"
           " VALUES (:account, :now, :key, :ends, :device) ON CONFLICT (hash)"
           " DO UPDATE SET key = excluded.key, ends = excluded.ends, device = excluded.device RETURNING id",
        into(id), use(account), use(now), use(session.key), use(session.end), use(session.device);
    Run(sql, "DELETE FROM questions WHERE account = :id", id);
    return Run(sql, "INSERT INTO keys VALUES (:id, :key, :ends) ON CONFLICT DO NOTHING", id, session.key,
               session.end) > 0;
  });
}

// ---- questions

/// `change` is made in the row of the account, and then comes `more`.
template <class F>
Storage::Outcome Storage::Accept(const Question& question, const std::string& change, const F& more) {
  Outcome outcome{};
  Change([&](soci::session& sql) {
    long long id = 0;
    std::string device;
    // Whoever else would change this account waits from here on.
    sql << "UPDATE accounts SET " + change + " WHERE hash = :account AND key = :key RETURNING id, device",
        into(id), into(device), use(question.account), use(question.key);
    if (!sql.got_data()) {
      outcome = Outcome::SessionIsOver;
      return false;
    }
    const bool isNew = Run(sql, "INSERT INTO questions VALUES (:id, :signature) ON CONFLICT DO NOTHING", id,
                           question.signature) > 0;
    outcome = isNew ? Outcome::Saved : Outcome::WasSaved;
    if (isNew) more(sql, id, device);
    return isNew;
  });
  return outcome;
}

Storage::Outcome Storage::SaveProgress(const Question& question, const std::string& progress) {
  return Accept(question, "key = key",
                [&progress](soci::session& sql, long long id, const std::string& /*device*/) {
                  Run(sql, "UPDATE accounts SET progress = :progress WHERE id = :id", progress, id);
                });
}

Storage::Outcome Storage::SaveBackup(const Question& question, const std::string& meta,
                                     const std::string& data) {
  const std::string bytes = isShared_ ? "BYTEA" : "BLOB";
  return Accept(
      question, "backup = device", [&](soci::session& sql, long long id, const std::string& device) {
        Run(sql,
            "INSERT INTO backups VALUES (:id, :device, :now, :meta, CAST(:data AS " + bytes +
                ")) ON CONFLICT (account, device) DO UPDATE SET saved = excluded.saved, meta = excluded.meta,"
                " data = excluded.data",
            id, device, question.now, meta, Pack(data));
      });
}

std::optional<std::string> Storage::Backup(const std::string& account) {
  return Ask([&](soci::session& sql) {
    std::string data;
    sql << "SELECT b.data FROM accounts a JOIN backups b ON b.account = a.id AND b.device = a.backup"
           " WHERE a.hash = :account",
        into(data), use(account);
    return sql.got_data() ? std::optional(Unpack(std::move(data))) : std::nullopt;
  });
}

// PostgreSQL takes and gives bytes as text: \x and their digits.

std::string Storage::Pack(const std::string& bytes) const {
  return isShared_ ? "\\x" + boost::algorithm::hex(bytes) : bytes;
}
std::string Storage::Unpack(std::string bytes) const {
  return isShared_ ? boost::algorithm::unhex(bytes.substr(2)) : std::move(bytes);
}

}  // namespace Corvane::Server
