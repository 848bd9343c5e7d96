#include "services/persistence/server/CloudSettings.h"

#include "services/persistence/DocumentStorage.h"

namespace Corvane::CloudSettings {

using Authentication::AuthProvider;

namespace {

struct File : BinaryDataStorage {
  static constexpr const char* FileName = CloudSettings::FileName;
  using BinaryDataStorage::BinaryDataStorage;
};

}  // namespace

BinaryDataStorage& DataStorage() { return DocumentStorage<File>(); }

void Save() {
  try {
    DataStorage().Save();
  } catch (const std::exception&) {
    // The storage has logged it.
  }
}

AuthProvider LastAuthProvider() {
  return DataStorage().Get<AuthProvider>(KeyLastAuthProvider, AuthProvider::Device);
}
void SetLastAuthProvider(AuthProvider provider) {
  DataStorage().Set(KeyLastAuthProvider, provider);
  Save();
}

bool PendingDownload() { return DataStorage().Get<bool>(KeyPendingDownload); }
void SetPendingDownload(bool pending) {
  DataStorage().Set(KeyPendingDownload, pending);
  Save();
}

double KnownBackup() { return DataStorage().Get<double>(KeyKnownBackup); }
void SetKnownBackup(double lastActiveTime) {
  DataStorage().Set(KeyKnownBackup, lastActiveTime);
  Save();
}

}  // namespace Corvane::CloudSettings
