#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "services/persistence/PersistentData.h"

namespace ElbrinExtra {

/// A file in the data folder that keeps one object as JSON text.
class DataSaver {
 public:
  static constexpr char PathSeparator = '/';
  static std::string GetDataFolder();
  /// "gameData.dat" for a blank name.
  static std::string GetDataPath(std::string_view fileName);

  void RemoveData();

 protected:
  explicit DataSaver(std::string_view fileName) : filePath_(GetDataPath(fileName)) {}
  void Write(const std::function<void(Corvane::PersistentData&)>& store);
  std::shared_ptr<Corvane::PersistentData> Read();  // null without a file
  void TellLoaded() const;

 private:
  std::string filePath_;
};

/// T has `Store(PersistentData&) const` and `Load(const PersistentData&)`.
template <class T> class DataSaverOf : public DataSaver {
 public:
  explicit DataSaverOf(std::string_view fileName) : DataSaver(fileName) {}

  /// What cannot be stored is logged, and leaves the file alone. Throws when the file cannot be written.
  void SaveData(const T& data) {
    Write([&data](Corvane::PersistentData& tree) { data.Store(tree); });
  }
  /// Null without a file. Throws when it cannot be read.
  std::shared_ptr<T> LoadData() {
    const auto tree = Read();
    if (!tree) return nullptr;
    auto data = std::make_shared<T>();
    data->Load(*tree);
    TellLoaded();
    return data;
  }
};

}  // namespace ElbrinExtra
