#pragma once
#include <string>
#include <string_view>

#include "services/persistence/ISerializer.h"

namespace Corvane {

/// The file of a storage. In there the root names the file, so that none is taken for another; old files do
/// not know their names.
namespace StorageFile {

/// Null when neither the file nor the backup that an older program has left holds a save tree. Damage is
/// logged, and the files are kept as they are; `type` is what was wanted. Throws when the file cannot be read
/// at this moment, or a newer version has written it.
std::shared_ptr<PersistentData> Load(const std::string& path, const ISerializer& serializer,
                                     std::string_view type);
/// The same for what stands in a file of that name.
std::shared_ptr<PersistentData> Parse(const std::string& path, const std::string& content,
                                      const ISerializer& serializer, std::string_view type);

/// Whatever fails is logged and thrown; the old content is then still there.
void Save(const std::string& path, const ISerializer& serializer, PersistentRecord& data);

}  // namespace StorageFile
}  // namespace Corvane
