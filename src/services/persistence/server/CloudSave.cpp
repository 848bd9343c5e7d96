#include "services/persistence/server/CloudSave.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstring>
#include <exception>
#include <sstream>

#include "engine/platform/SaveFolder.h"
#include "services/persistence/AbstractDataStorage.h"
#include "services/persistence/GZip.h"
#include "services/persistence/PersistentDataHelper.h"
#include "services/persistence/server/Api.h"
#include "services/persistence/server/BackupResponse.h"
#include "services/persistence/server/Client.h"
#include "services/persistence/server/CloudSettings.h"

namespace Corvane {

namespace {

static_assert(std::endian::native == std::endian::little);
using Offsets = std::array<std::int64_t, CloudSave::MAXIMUM_STORAGE>;  // -1 for storages that are not there

constexpr std::size_t kLargest = 64 << 20;  // unpacked

}  // namespace

// ---- the way to the server and back

/// Otherwise it has answered. That nobody has signed in is no failure.
bool CloudSave::CanBegin(const char* task, const Completion& onCompleted) const {
  const auto& player = Server::Client::Instance().Auth;
  const char* why = !player || !player->IsAvailable() ? ", authentication is in progress!"
                    : !player->IsSignedIn()           ? ", user is not signed in!"
                    : player->IsAnonymous()           ? ", user is anonymous!"
                    : storages_.empty()               ? ", data is NULL or EMPTY!"
                                                      : nullptr;
  if (!why && state_ == State::Free) return true;
  if (why) {
    Logger::ServerLogError<CloudSave>("Cannot {0}{1}", task, why);
  } else {
    Logger::ServerLogError<CloudSave>("Cannot {0}, state == {1}", task, engine::EnumName(state_));
  }
  if (onCompleted) onCompleted(why);
  return false;
}

void CloudSave::ChangeState(State state) {
  if (state == state_) return;
  state_ = state;
  OnStateChanged();
}

CloudSave::Completion CloudSave::Begin(State state, const Completion& onCompleted) {
  ChangeState(state);
  return [this, onCompleted](bool isDone) {
    ChangeState(State::Free);
    if (onCompleted) onCompleted(isDone);
  };
}

void CloudSave::Upload(const Completion& onCompleted) {
  if (!CanBegin("Upload", onCompleted)) return;
  const Completion finish = Begin(State::Uploading, onCompleted);
  try {
    const nlohmann::json metaData{{"diamond", BinaryDataStorage::Instance().Diamond().Value()}};
    const std::string backup = Serialize();
    const double sent = LastActiveTime(false);
    CloudSettings::AddSentBackup(sent);
    Server::Api::CloudUpload(Server::Client::Instance().Auth->Token(), backup, metaData,
                             [finish, sent](const Server::ServerResponse& response) {
                               const bool isDone = response.IsSuccess() && response.ValidSignature();
                               if (isDone) CloudSettings::SetKnownBackup(sent);
                               finish(isDone);
                             });
  } catch (const std::exception& error) {
    Logger::ServerLogError<CloudSave>("There is no backup: {0}", error.what());
    finish(false);
  }
}

void CloudSave::Download(const Completion& onCompleted) {
  if (!CanBegin("Download", onCompleted)) return;
  const Completion finish = Begin(State::Downloading, onCompleted);
  Server::Api::CloudDownload(
      Server::Client::Instance().Auth->Token(), [this, finish](const Server::BackupResponse& response) {
        bool isDone = false;
        try {
          isDone = response.IsTrusted() && Deserialize(response.Data()) && ApplyDownloadedData(true);
        } catch (const std::exception& error) {
          Logger::ServerLogError<CloudSave>("The backup can't be used: {0}", error.what());
        }
        finish(isDone);
      });
}

// ---- a backup

std::string CloudSave::Serialize() const {
  Offsets offsets;
  offsets.fill(-1);
  std::ostringstream records;
  for (std::size_t i = 0; i < storages_.size(); ++i) {
    offsets.at(i) = records.tellp();
    serializer_.Serialize(*storages_[i]->Data(), records);
  }
  const std::string head(reinterpret_cast<const char*>(offsets.data()), sizeof offsets);
  return GZip::Compress(head + records.str());
}

std::vector<std::shared_ptr<PersistentData>> CloudSave::ReadRecords(std::string_view backup) const {
  const std::string content = GZip::Decompress(backup, kLargest);
  Offsets offsets;
  if (content.size() < sizeof offsets) throw std::runtime_error("It is too short");
  std::memcpy(offsets.data(), content.data(), sizeof offsets);
  const std::string_view all = std::string_view(content).substr(sizeof offsets);
  const auto size = static_cast<std::int64_t>(all.size());
  const auto count =
      static_cast<std::size_t>(std::find(offsets.begin(), offsets.end(), -1) - offsets.begin());
  if (count == 0 || count > storages_.size()) throw std::runtime_error("It is of another game");
  std::vector<std::shared_ptr<PersistentData>> records;
  for (std::size_t i = 0; i < count; ++i) {
    const std::int64_t begin = offsets[i], end = i + 1 < count ? offsets[i + 1] : size;
    if (begin < 0 || end <= begin || end > size) throw std::runtime_error("Its offsets are wrong");
    const auto record = all.substr(static_cast<std::size_t>(begin), static_cast<std::size_t>(end - begin));
    records.push_back(StorageFile::Parse(storages_[i]->Path(), std::string(record), serializer_, "a backup"));
    if (!records.back()) throw std::runtime_error("A record can't be read");
  }
  while (records.size() < storages_.size()) {  // a world that was added later
    records.push_back(std::make_shared<PersistentData>());
  }
  return records;
}

bool CloudSave::Deserialize(std::string_view backup) {
  for (auto* storage : storages_) storage->DownloadedData = nullptr;
  std::vector<std::shared_ptr<PersistentData>> records;
  try {
    if (!backup.empty()) records = ReadRecords(backup);
  } catch (const NewerVersionError&) {
    throw;
  } catch (const std::exception& error) {
    Logger::ServerLogError<CloudSave>("The backup can't be read: {0}", error.what());
  }
  for (std::size_t i = 0; i < records.size(); ++i) storages_[i]->DownloadedData = std::move(records[i]);
  return !records.empty();
}

// ---- another game

double CloudSave::LastActiveTime(bool ofDownloaded) const {
  double last = 0;
  for (const auto* storage : storages_) {
    const PersistentData& record = ofDownloaded ? *storage->DownloadedData : *storage->Data();
    const double time = PersistentDataHelper::GetOr<SecuredDouble>(record, "lastActiveTime");
    last = std::max(last, time);
  }
  return last;
}

bool CloudSave::IsDownloadedDataNew() const { return !CloudSettings::KnowsBackup(LastActiveTime(true)); }

/// They become valid together. When they cannot be written they count all the same, and the next save tries
/// again.
void CloudSave::ReplaceRecords() {
  engine::SaveFolder& folder = engine::SaveFolder::Current();
  try {
    folder.Write(folder.Collect([this] {
      for (auto* storage : storages_) storage->Save(std::exchange(storage->DownloadedData, nullptr));
      CloudSettings::SetKnownBackup(LastActiveTime(false));  // the settings also say whose game it is
    }));
  } catch (const std::exception& error) {
    Logger::Error<CloudSave>("The game cannot be saved: {0}", error.what());
  }
}

bool CloudSave::ApplyDownloadedData(bool needReload) {
  const auto isMissing = [](const auto* storage) { return !storage->DownloadedData; };
  if (std::any_of(storages_.begin(), storages_.end(), isMissing)) return false;
  // Whoever has heard of the beginning waits for the end.
  std::exception_ptr failure;
  try {
    if (needReload) OnReloadBegin();
  } catch (const std::exception&) {
    failure = std::current_exception();
  }
  ReplaceRecords();
  if (needReload) OnReloadEnd();
  if (failure) std::rethrow_exception(failure);
  return true;
}

}  // namespace Corvane
