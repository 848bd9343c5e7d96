#include "services/persistence/server/host/GameServer.h"

#include <openssl/crypto.h>

#include <nlohmann/json.hpp>

#include "engine/object/Log.h"
#include "engine/platform/Disk.h"
#include "engine/platform/Files.h"
#include "engine/text/Format.h"
#include "services/persistence/server/host/CryptoUtils.h"
#include "services/persistence/server/host/ErrorCode.h"
#include "services/persistence/server/host/ReadJson.h"

namespace Corvane::Server {

using nlohmann::json;

namespace {

constexpr double kSession = 7 * 86400;  // seconds
constexpr std::size_t kKeyLength = 16;
constexpr std::size_t kSessions = 4;  // that are remembered; only the first one counts
constexpr std::size_t kLongestToken = 4096, kLongestQuestion = 64 << 10;

struct Refusal : std::runtime_error {
  Refusal(ErrorCode code, const char* why) : runtime_error(why), code(code) {}
  ErrorCode code;
};

bool Fits(const std::string& signature, const std::string& key, const std::string& message) {
  const std::string right = CryptoUtils::Sign(key, message);
  return signature.size() == right.size() && !CRYPTO_memcmp(signature.data(), right.data(), right.size());
}

/// Signed, if there is a key.
GameServer::Answer Success(json result = json::object(), const std::string& key = {}) {
  result["success"] = 1;
  if (key.empty()) return {json{{"r", result}}.dump()};
  const std::string text = CryptoUtils::Base64Encode(result.dump());
  return {json{{"signed", 1}, {"r", text}, {"s", CryptoUtils::Sign(key, text)}}.dump()};
}

json ReadQuestion(const GameServer::Form& form) {
  if (form.q.size() > kLongestQuestion) throw std::length_error("That is too long");
  const std::string text = CryptoUtils::Base64Decode(form.q);
  json question;
  try {
    question = ReadJson(text);
  } catch (const std::runtime_error&) {
    // It is no object either.
  }
  if (!question.is_object()) throw std::invalid_argument("That asks nothing");
  return question;
}

/// Where only the server's own user can look.
std::filesystem::path OwnFolder(const std::filesystem::path& folder) {
  namespace fs = std::filesystem;
  fs::create_directories(folder / "accounts");
  fs::permissions(folder, fs::perms::owner_all);
  return folder;
}

}  // namespace

/// The record in its file: when it began, its sessions, the last progress, what it said of its backup.
struct GameServer::Account {
  std::string id;
  json record = json::object();

  /// The key of the present session. Throws when that is over.
  std::string Key(double now) const {
    const json& session = record.at("sessions").at(0);
    if (now >= session.at("end").get<double>()) throw Refusal(ErrorCode::ErrorSessionExpired, "It is over");
    return session.at("key");
  }
};

GameServer::GameServer(const std::filesystem::path& folder)
    : folder_(OwnFolder(folder)), key_(folder_ / "key.pem") {}

/// What goes wrong is an answer, too. It never tells more than the game has to know.
GameServer::Answer GameServer::Try(const std::function<Answer()>& answer) {
  const auto refuse = [](ErrorCode code, const char* why) {
    return Answer{json{{"e", {{"code", static_cast<int>(code)}, {"msg", why}}}}.dump()};
  };
  const std::scoped_lock lock(mutex_);
  try {
    return answer();
  } catch (const Refusal& refusal) {
    return refuse(refusal.code, refusal.what());
  } catch (const std::logic_error&) {
    return refuse(ErrorCode::ErrorInvalidRequest, "That can't be understood");
  } catch (const json::exception&) {
    return refuse(ErrorCode::ErrorInvalidRequest, "That can't be understood");
  } catch (const std::exception& error) {
    engine::LogError(error.what());
    return refuse(ErrorCode::ErrorServerError, "The server has a problem");
  }
}

// ---- accounts

GameServer::Account GameServer::Find(const std::string& token) const {
  if (token.empty()) throw Refusal(ErrorCode::ErrorNotAuthenticated, "Who is that?");
  Account account{CryptoUtils::Sha256Hash(token)};
  const auto text = engine::ReadIfThere(folder_ / "accounts" / (account.id + ".json"));
  if (!text) throw Refusal(ErrorCode::ErrorUserNotFound, "Nobody has signed in with that");
  account.record = ReadJson(*text);
  return account;
}

GameServer::Account GameServer::FindSender(const std::string& token, const Form& form, double now,
                                           json& question) const {
  Account account = Find(token);
  if (!Fits(form.s, account.Key(now), form.q)) {
    for (const json& session : account.record["sessions"]) {
      if (Fits(form.s, session.at("key"), form.q)) {
        throw Refusal(ErrorCode::ErrorSessionExpired, "Somebody has signed in since");
      }
    }
    throw Refusal(ErrorCode::ErrorInvalidSignature, "The signature is wrong");
  }
  question = ReadQuestion(form);
  question.erase("nonce");
  return account;
}

void GameServer::Save(const Account& account) const {
  if (!engine::WriteFile(folder_ / "accounts" / (account.id + ".json"), account.record.dump())) {
    throw std::runtime_error("An account can't be saved");
  }
}

GameServer::Answer GameServer::Backup(const Account& account) const {
  const auto backup = engine::ReadIfThere(folder_ / "accounts" / (account.id + ".backup"));
  if (!backup) throw Refusal(ErrorCode::ErrorBackupNotFound, "There is no backup yet");
  return {*backup, CryptoUtils::Sign(account.record["sessions"][0]["key"].get<std::string>(), *backup)};
}

// ---- what it is asked

GameServer::Answer GameServer::Handshake() const { return Success({{"public_key", key_.PublicKey()}}); }

GameServer::Answer GameServer::Time(const std::string& t0, double now) const {
  std::int64_t ticks = 0;
  engine::ParseNumber(t0, ticks);
  return Success({{"t0", ticks}, {"t1", now}});
}

GameServer::Answer GameServer::Login(const Form& form, double now) {
  return Try([&] {
    const std::string key = key_.Decrypt(CryptoUtils::Base64Decode(form.sk));
    if (key.size() != kKeyLength) throw std::invalid_argument("That is no key");
    if (!Fits(form.s, key, form.q)) throw Refusal(ErrorCode::ErrorInvalidSignature, "The signature is wrong");
    const json question = ReadQuestion(form);
    const std::string token = question.at("token");
    if (token.size() > kLongestToken) throw std::length_error("That is too long");
    Account account;
    try {
      account = Find(token);
    } catch (const Refusal& refusal) {
      if (refusal.code != ErrorCode::ErrorUserNotFound) throw;
      account = {CryptoUtils::Sha256Hash(token), {{"began", now}, {"sessions", json::array()}}};
    }
    json& sessions = account.record["sessions"];
    sessions.insert(sessions.begin(), json::object({{"key", key}, {"end", now + kSession}}));
    if (sessions.size() > kSessions) sessions.erase(sessions.size() - 1);
    Save(account);
    return question.value("backup", false) ? Backup(account) : Success({}, key);
  });
}

GameServer::Answer GameServer::Download(const std::string& token, double now) {
  return Try([&] {
    const Account account = Find(token);
    account.Key(now);
    return Backup(account);
  });
}

GameServer::Answer GameServer::Upload(const std::string& token, const Form& form, double now) {
  return Try([&] {
    json question;
    Account account = FindSender(token, form, now, question);
    const std::string key = account.Key(now);
    if (form.data.empty() || form.data.size() > kLargestBackup) throw std::length_error("That is no backup");
    if (!Fits(question.at("signature"), key, form.data)) {
      throw Refusal(ErrorCode::ErrorInvalidSignature, "The signature is wrong");
    }
    if (!engine::WriteFile(folder_ / "accounts" / (account.id + ".backup"), form.data)) {
      throw std::runtime_error("A backup can't be saved");
    }
    account.record["meta"] = question.value("meta", json::object());
    Save(account);
    return Success({}, key);
  });
}

GameServer::Answer GameServer::Progress(const std::string& token, const Form& form, double now) {
  return Try([&] {
    json question;
    Account account = FindSender(token, form, now, question);
    account.record["progress"] = std::move(question);
    Save(account);
    return Success({}, account.Key(now));
  });
}

}  // namespace Corvane::Server
