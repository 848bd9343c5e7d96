/*
 * Turns a save tree into file content and back through the serializer it is given. Load reads the
 * file and lets Parse check it; if that yields nothing, it does the same with the backup. Save
 * writes the file's name into the root, and Parse compares it and takes it out again, so both must
 * agree on that entry.
 */
#include "services/persistence/StorageFile.h"

#include <filesystem>
#include <sstream>

#include "engine/object/Log.h"
#include "engine/object/Object.h"
#include "engine/platform/Files.h"
#include "engine/platform/SaveFolder.h"
#include "engine/text/Format.h"

namespace Corvane::StorageFile {

namespace fs = std::filesystem;

namespace {

// Reserved in the root node: Save overwrites an entry of this name and then removes it.
constexpr const char* kFile = "__file__";

/// How the save folder calls it. Files elsewhere keep their whole path.
std::string NameOf(const fs::path& path) {
  return path.parent_path() == engine::DataFolder() ? path.filename() : path;
}

}  // namespace

std::shared_ptr<PersistentData> Parse(const std::string& path, const std::string& content,
                                      const ISerializer& serializer, std::string_view type) {
  try {
    std::istringstream stream(content);
    auto data = serializer.Deserialize(stream);
    if (!data) return nullptr;
    const std::string name = fs::path(path).filename();
    // A root without the entry counts as matching, because the fallback is the expected name
    // itself.
    const auto holds = data->Get<std::string>(kFile, name);
    // Content saved as a.dat and found in b.dat ends up in the handler below and gives null.
    if (holds != name) throw std::runtime_error("It is " + holds);
    data->Remove(kFile);
    return data;
  } catch (const NewerVersionError&) {
    // Passed on instead of becoming null, which Load would take for damage and answer with the
    // backup.
    throw;
  } catch (const std::exception& error) {
    engine::LogError(engine::Format("[DataStorage] Exception deserialize {0} as {1}: {2} {3}", path, type,
                                    error.what(), engine::TypeName(typeid(error))));
    return nullptr;
  }
}

std::shared_ptr<PersistentData> Load(const std::string& path, const ISerializer& serializer,
                                     std::string_view type) {
  engine::SaveFolder& folder = engine::SaveFolder::Current();
  if (const auto content = folder.Read(NameOf(path))) {
    if (auto data = Parse(path, *content, serializer, type)) return data;
    // Has to come before the rename below, which puts the backup in the place of the damaged file.
    folder.Keep();
  }
  const std::string backup = path + "-bak";
  const auto content = folder.Read(NameOf(backup));
  if (!content) return nullptr;
  engine::LogError(engine::Format("[DataStorage] Recover {0} from {1}", path, backup));
  std::error_code ignored;
  // The content is in memory already, so a failed rename does not stop the recovery; the backup
  // then simply stays where it was.
  fs::rename(backup, path, ignored);
  return Parse(path, *content, serializer, type);
}

void Save(const std::string& path, const ISerializer& serializer, PersistentRecord& data) {
  try {
    data.Set(kFile, fs::path(path).filename().string());
    // The whole text is built in memory before anything is written, so a serializer that throws
    // leaves the file untouched.
    std::ostringstream stream;
    serializer.Serialize(data, stream);
    data.Remove(kFile);
    engine::SaveFolder::Current().Write({{NameOf(path), std::move(stream).str()}});
  } catch (const std::exception& error) {
    engine::LogError(engine::Format("[DataStorage] Saving {0} error {1} {2}", path, error.what(),
                                    engine::TypeName(typeid(error))));
    throw;
  }
}

}  // namespace Corvane::StorageFile
