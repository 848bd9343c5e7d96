#pragma once
#include <string>
#include <string_view>

#include "services/persistence/ISerializer.h"

namespace Corvane {

/// The file F of a storage. While it is written there is F-tmp beside it, and the old content as F-bak; a
/// file that could not be read is kept as F-bad.
namespace StorageFile {

/// Null when neither the file nor its backup holds a save tree. Failures are logged; `type` is what was
/// wanted.
std::shared_ptr<PersistentData> Load(const std::string& path, const ISerializer& serializer,
                                     std::string_view type);

/// Whatever fails is logged and thrown; the old content is then in the backup, where Load finds it.
void Save(const std::string& path, const ISerializer& serializer, const PersistentRecord& data);

}  // namespace StorageFile
}  // namespace Corvane
