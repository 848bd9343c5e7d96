#include "utility/runtime/FileUtils.h"

#include <istream>
#include <ostream>

#include "engine/platform/Files.h"

namespace FileUtils {

std::filesystem::path GetDocumentDirectory() { return engine::DataFolder(); }
// Not the system's folder for such files, where others could wait for the names.
std::filesystem::path GetTemporaryDirectory() { return engine::DataFolder() / "temporary"; }
std::filesystem::path GetDocumentPath(std::string_view filename) { return GetDocumentDirectory() / filename; }
std::filesystem::path GetTemporaryPath(std::string_view filename) {
  return GetTemporaryDirectory() / filename;
}

void CopyStream(std::istream& src, std::ostream& dst) {
  char buffer[32768];
  while (src.read(buffer, sizeof buffer) || src.gcount() > 0) dst.write(buffer, src.gcount());
}

}  // namespace FileUtils
