#include "model/idlekit/DataSaver.h"

#include <sstream>

#include "engine/object/Log.h"
#include "engine/platform/Files.h"
#include "services/persistence/JsonSerializer.h"
#include "utility/runtime/FileUtils.h"

namespace ElbrinExtra {

std::string DataSaver::GetDataFolder() { return FileUtils::GetDocumentDirectory().string(); }

std::string DataSaver::GetDataPath(std::string_view fileName) {
  const bool isBlank = fileName.find_first_not_of(" \t\r\n") == std::string_view::npos;
  return GetDataFolder() + PathSeparator + std::string(isBlank ? "gameData.dat" : fileName);
}

void DataSaver::Write(const std::function<void(Corvane::PersistentData&)>& store) {
  std::string text;
  try {
    Corvane::PersistentData tree;
    store(tree);
    text = Corvane::JsonSerializer::ToText(tree);
  } catch (const std::exception& error) {
    engine::LogError("Data not saved at " + filePath_ + ": " + error.what());
    return;
  }
  if (!engine::WriteFile(filePath_, text)) throw std::runtime_error(filePath_ + " cannot be written");
  engine::LogInfo("Data saved at " + filePath_);
}

std::shared_ptr<Corvane::PersistentData> DataSaver::Read() {
  if (!std::filesystem::exists(filePath_)) {
    engine::LogInfo("No file to load data");
    return nullptr;
  }
  std::istringstream text(engine::ReadFile(filePath_).value_or(""));
  auto tree = Corvane::JsonSerializer().Deserialize(text);
  if (!tree) throw std::runtime_error(filePath_ + " holds something else than saved data");
  return tree;
}

void DataSaver::TellLoaded() const { engine::LogInfo("Data loaded from " + filePath_); }

void DataSaver::RemoveData() {
  std::filesystem::remove(filePath_);
  engine::LogInfo("Removed data at " + filePath_);
}

}  // namespace ElbrinExtra
