/*
 * Moves accounts, backups and the server's key from files into the storage. Each .json file
 * becomes an EarlierAccount, which Store writes together with the .backup beside it, unless the
 * account has gone on in the storage. The files are put aside only after the last account, so a
 * run that breaks off before is repeated in full.
 */
#include "server/EarlierFiles.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/object/Log.h"
#include "engine/platform/Disk.h"
#include "engine/platform/Files.h"
#include "services/persistence/server/host/ReadJson.h"

namespace Corvane::Server {

namespace {

namespace fs = std::filesystem;

struct EarlierAccount {
  double began = 0;
  std::vector<Storage::Session> sessions;  // the latest one comes last
  std::string progress, meta;
};

EarlierAccount ReadAccount(const std::string& text) {
  const nlohmann::json record = ReadJson(text);
  EarlierAccount account;
  account.began = record.at("began");
  for (const auto& session : record.at("sessions")) {
    // The file has the latest session first; inserting at the front turns C, B, A into A, B, C.
    // Store begins them in that order, so that the latest is begun last.
    account.sessions.insert(account.sessions.begin(), {session.at("key"), session.at("end")});
  }
  if (record.contains("progress")) account.progress = record["progress"].dump();
  account.meta = record.value("meta", nlohmann::json::object()).dump();
  return account;
}

/// He has signed in since, with a session that is not in the file: his game here is newer.
bool HasMovedOn(const std::string& name, const EarlierAccount& account, Storage& storage) {
  // After a run that broke off, the present session is one from the file, so the account is stored
  // again. An account the storage doesn't know is stored as well.
  const auto present = storage.Find(name);
  return present && std::none_of(account.sessions.begin(), account.sessions.end(),
                                 [&](const Storage::Session& one) { return one.key == present->key; });
}

/// Whoever was interrupted can do it again.
void Store(const std::string& name, const EarlierAccount& account, const std::optional<std::string>& backup,
           Storage& storage) {
  if (HasMovedOn(name, account, storage)) return;
  for (const Storage::Session& session : account.sessions) storage.Begin(name, session, account.began);
  const std::string key = account.sessions.empty() ? "" : account.sessions.back().key;
  if (!account.progress.empty()) storage.SaveProgress({name, key, "earlier progress"}, account.progress);
  if (backup) storage.SaveBackup({name, key, "earlier backup"}, account.meta, *backup);
}

}  // namespace

void TakeOverEarlierFiles(const fs::path& folder, Storage& storage) {
  const fs::path accounts = folder / "accounts", key = folder / "key.pem", aside = folder / "before";
  const auto pem = engine::ReadIfThere(key);
  if (!pem && !fs::exists(accounts)) return;
  if (pem) storage.Keep("key", [&pem] { return *pem; });
  for (const fs::path& file : engine::ListFiles(accounts)) {
    if (file.extension() != ".json") continue;
    EarlierAccount account;
    try {
      account = ReadAccount(engine::ReadIfThere(file).value());
    } catch (const std::exception&) {
      engine::LogError("An account is damaged and stays behind: " + file.string());
      continue;
    }
    // 1a2b.json is the account 1a2b and goes with 1a2b.backup; without that, Store saves no
    // backup.
    Store(file.stem(), account, engine::ReadIfThere(fs::path(file).replace_extension(".backup")), storage);
  }
  fs::create_directories(aside);
  // If it stops between these two steps, the accounts are still in their place, and the next run
  // does them again without needing the key.
  if (pem) fs::rename(key, aside / "key.pem");
  if (fs::exists(accounts)) fs::rename(accounts, aside / "accounts");
  engine::LogInfo("The accounts are in the database now, and their files in " + aside.string());
}

}  // namespace Corvane::Server
