/*
 * Answers what games ask: it checks a question, lets the storage act on it and returns JSON or a
 * signed backup. Login receives a session key encrypted for the server and begins a session with
 * it; that key then signs questions and answers alike. Upload and Progress go through FindSender,
 * which gives a Storage::Question only once session and signature hold, and end in Confirm. The
 * helpers report trouble by throwing, and Try makes an error answer of it, so they belong inside a
 * Try.
 */
#include "server/GameServer.h"

#include <openssl/crypto.h>

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/object/Log.h"
#include "engine/text/Format.h"
#include "services/persistence/server/host/CryptoUtils.h"
#include "services/persistence/server/host/ErrorCode.h"
#include "services/persistence/server/host/ReadJson.h"

namespace Corvane::Server {

using nlohmann::json;

namespace {

constexpr double kSession = 7 * 86400;  // seconds
constexpr std::size_t kKeyLength = 16;
constexpr std::size_t kLongestToken = 4096, kLongestQuestion = 64 << 10;
constexpr const char* kIsElsewhere = "Somebody has signed in since";

struct Refusal : std::runtime_error {
  Refusal(ErrorCode code, const char* why) : runtime_error(why), code(code) {}
  ErrorCode code;
};

void CheckLength(const std::string& text, std::size_t longest) {
  if (text.size() > longest) throw std::length_error("That is too long");
}

bool Fits(const std::string& signature, const std::string& key, const std::string& message) {
  const std::string right = CryptoUtils::Sign(key, message);
  // The sizes are compared first, as CRYPTO_memcmp reads equally many bytes from both. Its time
  // doesn't depend on where they differ, so it doesn't tell how much was right.
  return signature.size() == right.size() && !CRYPTO_memcmp(signature.data(), right.data(), right.size());
}

/// Signed, if there is a key.
GameServer::Answer Success(json result = json::object(), const std::string& key = {}) {
  result["success"] = 1;
  if (key.empty()) return {json{{"r", result}}.dump()};
  // The signature covers the Base64 text, not the JSON, so the game can check the very characters
  // it got before decoding them.
  const std::string text = CryptoUtils::Base64Encode(result.dump());
  return {json{{"signed", 1}, {"r", text}, {"s", CryptoUtils::Sign(key, text)}}.dump()};
}

json ReadQuestion(const GameServer::Form& form) {
  const std::string text = CryptoUtils::Base64Decode(form.q);
  json question;
  try {
    question = ReadJson(text);
  } catch (const std::runtime_error&) {
    // It is no object either.
  }
  // Broken JSON has left the question null, so it ends here along with numbers and lists.
  if (!question.is_object()) throw std::invalid_argument("That asks nothing");
  return question;
}

/// An account is known by this.
std::string AccountOf(const std::string& token) {
  if (token.empty()) throw Refusal(ErrorCode::ErrorNotAuthenticated, "Who is that?");
  return CryptoUtils::Sha256Hash(token);
}

// A session can be replaced between FindSender and the save, which the outcome then tells. Every
// other outcome counts as a success.
GameServer::Answer Confirm(Storage::Outcome outcome, const std::string& key) {
  if (outcome == Storage::Outcome::SessionIsOver) throw Refusal(ErrorCode::ErrorSessionExpired, kIsElsewhere);
  return Success({}, key);
}

}  // namespace

// The key comes out of the storage, so that servers sharing one can decrypt the same logins.
GameServer::GameServer(Storage& storage) : storage_(storage), key_(storage.Keep("key", &ServerKey::Make)) {}

/// What goes wrong is an answer, too. It never tells more than the game has to know.
GameServer::Answer GameServer::Try(const char* what, const std::function<Answer()>& answer) {
  const auto refuse = [what](ErrorCode code, const char* why) {
    // An account without a backup is ordinary, so the game is told but the log is not.
    if (code != ErrorCode::ErrorBackupNotFound) {
      engine::LogWarning(engine::Format("{0} refused, {1}: {2}", what, static_cast<int>(code), why));
    }
    return Answer{json{{"e", {{"code", static_cast<int>(code)}, {"msg", why}}}}.dump()};
  };
  // The order matters: Refusal is also a std::exception and would lose its code further down.
  // Logic errors, such as invalid_argument and length_error, and those of the JSON library count
  // as a bad request; what remains is logged in detail and told only in general words.
  try {
    return answer();
  } catch (const Refusal& refusal) {
    return refuse(refusal.code, refusal.what());
  } catch (const Storage::NobodyWaits& nobody) {
    return refuse(ErrorCode::ErrorServerError, nobody.what());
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

Storage::Session GameServer::Find(const std::string& account, double now) {
  const auto session = storage_.Find(account);
  if (!session) throw Refusal(ErrorCode::ErrorUserNotFound, "Nobody has signed in with that");
  // A login at 1000 gives an end of 605800, and in that very second the session is over.
  if (now >= session->end) throw Refusal(ErrorCode::ErrorSessionExpired, "It is over");
  return *session;
}

Storage::Question GameServer::FindSender(const std::string& token, const Form& form, double now,
                                         json& question) {
  CheckLength(form.q, kLongestQuestion);  // before it is signed with so many keys
  const std::string account = AccountOf(token);
  const std::string key = Find(account, now).key;
  if (!Fits(form.s, key, form.q)) {
    // Whoever signs with the key of an earlier session was signed in before, so he is told of the
    // expiry instead of a wrong signature.
    for (const std::string& last : storage_.LastKeys(account)) {
      if (Fits(form.s, last, form.q)) throw Refusal(ErrorCode::ErrorSessionExpired, kIsElsewhere);
    }
    throw Refusal(ErrorCode::ErrorInvalidSignature, "The signature is wrong");
  }
  question = ReadQuestion(form);
  // Progress stores all that is left of the question, and the nonce is no part of a game's
  // progress.
  question.erase("nonce");
  return {account, key, form.s, now, form.isAwaited};
}

GameServer::Answer GameServer::Backup(const std::string& account, const std::string& key) {
  auto backup = storage_.Backup(account);
  if (!backup) throw Refusal(ErrorCode::ErrorBackupNotFound, "There is no backup yet");
  std::string signature = CryptoUtils::Sign(key, *backup);
  return {std::move(*backup), std::move(signature)};
}

// ---- what it is asked

GameServer::Answer GameServer::Handshake() const { return Success({{"public_key", key_.PublicKey()}}); }

GameServer::Answer GameServer::Time(const std::string& t0, double now) const {
  std::int64_t ticks = 0;
  engine::ParseNumber(t0, ticks);
  return Success({{"t0", ticks}, {"t1", now}});
}

GameServer::Answer GameServer::Login(const Form& form, double now) {
  return Try("Login", [&] {
    CheckLength(form.q, kLongestQuestion);
    const std::string key = key_.Decrypt(CryptoUtils::Base64Decode(form.sk));
    // The key has to be sixteen characters from ! to ~. Bytes above 127 fail either way: the first
    // test where char is signed, the second where it is not.
    const bool isText =
        std::all_of(key.begin(), key.end(), [](char byte) { return byte > ' ' && byte < 127; });
    if (key.size() != kKeyLength || !isText) throw std::invalid_argument("That is no key");
    if (!Fits(form.s, key, form.q)) throw Refusal(ErrorCode::ErrorInvalidSignature, "The signature is wrong");
    const json question = ReadQuestion(form);
    const std::string token = question.at("token"), device = question.value("device_id", "");
    CheckLength(token, kLongestToken);
    const std::string account = AccountOf(token);
    // When Begin declines, the login may merely have come again: if the present session has this
    // very key, it is answered like the first time.
    if (!storage_.Begin(account, {key, now + kSession, device}, now, form.isAwaited) &&
        Find(account, now).key != key) {
      throw Refusal(ErrorCode::ErrorSessionExpired, kIsElsewhere);
    }
    // The session has begun by now, even when Backup throws because there is none.
    return question.value("backup", false) ? Backup(account, key) : Success({}, key);
  });
}

GameServer::Answer GameServer::Download(const std::string& token, double now) {
  return Try("Download", [&] {
    const std::string account = AccountOf(token);
    return Backup(account, Find(account, now).key);
  });
}

GameServer::Answer GameServer::Upload(const std::string& token, const Form& form, double now) {
  return Try("Upload", [&] {
    json question;
    const Storage::Question sender = FindSender(token, form, now, question);
    if (form.data.empty() || form.data.size() > kLargestBackup) throw std::length_error("That is no backup");
    // FindSender has checked the signature of q alone. The backup lies outside q, and this second
    // signature, which stands inside it, ties the two together.
    if (!Fits(question.at("signature"), sender.key, form.data)) {
      throw Refusal(ErrorCode::ErrorInvalidSignature, "The signature is wrong");
    }
    const std::string meta = question.value("meta", json::object()).dump();
    return Confirm(storage_.SaveBackup(sender, meta, form.data), sender.key);
  });
}

GameServer::Answer GameServer::Progress(const std::string& token, const Form& form, double now) {
  return Try("Progress", [&] {
    json question;
    const Storage::Question sender = FindSender(token, form, now, question);
    return Confirm(storage_.SaveProgress(sender, question.dump()), sender.key);
  });
}

}  // namespace Corvane::Server
