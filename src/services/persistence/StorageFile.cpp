#include "services/persistence/StorageFile.h"

#include <cerrno>
#include <filesystem>
#include <fstream>
#include <system_error>

#include "engine/object/Log.h"
#include "engine/object/Object.h"
#include "engine/platform/Files.h"
#include "engine/text/Format.h"

namespace Corvane::StorageFile {

namespace fs = std::filesystem;

namespace {

[[noreturn]] void Fail(const std::string& path) {
  throw std::system_error(errno ? errno : EIO, std::generic_category(), path);
}

std::shared_ptr<PersistentData> Read(const std::string& path, const ISerializer& serializer,
                                     std::string_view type) {
  try {
    errno = 0;
    std::ifstream file(path, std::ios::binary);
    if (!file) Fail(path);
    return serializer.Deserialize(file);
  } catch (const std::exception& error) {
    engine::LogError(engine::Format("[DataStorage] Exception deserialize {0} as {1}: {2} {3}", path, type,
                                    error.what(), engine::TypeName(typeid(error))));
    return nullptr;
  }
}

bool Move(const std::string& from, const std::string& to) {
  std::error_code error;
  fs::rename(from, to, error);
  return !error;
}

bool Exists(const std::string& path) {
  std::error_code ignored;
  return fs::exists(path, ignored);
}

}  // namespace

std::shared_ptr<PersistentData> Load(const std::string& path, const ISerializer& serializer,
                                     std::string_view type) {
  if (Exists(path)) {
    if (auto data = Read(path, serializer, type)) return data;
    Move(path, path + "-bad");
  }
  const std::string backup = path + "-bak";
  if (!Exists(backup)) return nullptr;
  engine::LogError(engine::Format("[DataStorage] Recover {0} from {1}", path, backup));
  return Read(Move(backup, path) ? path : backup, serializer, type);
}

void Save(const std::string& path, const ISerializer& serializer, const PersistentRecord& data) {
  const std::string backup = path + "-bak", temporary = path + "-tmp";
  std::error_code ignored;
  try {
    fs::create_directories(fs::path(path).parent_path(), ignored);
    if (Exists(path)) fs::rename(path, backup);
    errno = 0;
    std::ofstream file(temporary, std::ios::binary);
    if (!file) Fail(temporary);
    serializer.Serialize(data, file);
    file.close();
    if (!file || !engine::FlushToDisk(temporary)) Fail(temporary);
    // The new name must be on the disk before the backup is gone.
    fs::rename(temporary, path);
    engine::FlushToDisk(fs::path(path).parent_path());
    fs::remove(backup);
  } catch (const std::exception& error) {
    engine::LogError(engine::Format("[DataStorage] Saving {0} error {1} {2}", path, error.what(),
                                    engine::TypeName(typeid(error))));
    fs::remove(temporary, ignored);
    throw;
  }
}

}  // namespace Corvane::StorageFile
