#pragma once
#include "services/persistence/DataStorage.h"
#include "services/persistence/IPersistentDataStorage.h"

namespace Corvane {

/// A storage whose record is the root node of a save tree. Only Save writes the file.
class PersistentDataStorage : public DataStorage<PersistentData>, public virtual IPersistentDataStorage {
 public:
  using DataStorage::DataStorage;
  using DataStorage::Save;
  void Save() override { DataStorage::Save(); }
  void Clear() override {}

  /// Models save into and load from the root node itself.
  void Store(IDataPersistent& target) override { Data()->Store(target, true); }
  void Load(IDataPersistent& target) override { Data()->Load(target, true); }

  template <class T> Stored<T> Get(std::string_view key, Stored<T> otherwise = {}) const {
    return Data()->Get<T>(key, std::move(otherwise));
  }
  void Set(std::string_view key, PersistentValue value) { Data()->Set(key, std::move(value)); }
  bool HasData(std::string_view key) const override { return Data()->ContainsKey(key); }
  void RemoveData(std::string_view key) override { Data()->Remove(key); }
  /// The child node of that name, or null.
  std::shared_ptr<PersistentData> GetData(std::string_view key) const override {
    return Get<PersistentData>(key);
  }
};

class BinaryPersistentDataStorage : public PersistentDataStorage {
 public:
  explicit BinaryPersistentDataStorage(std::string path);
};

class JsonPersistentDataStorage : public PersistentDataStorage {
 public:
  explicit JsonPersistentDataStorage(std::string path);
  std::string Json() const;
};

class BsonPersistentDataStorage : public PersistentDataStorage {
 public:
  explicit BsonPersistentDataStorage(std::string path);
  std::string Json() const;
};

class SettingsDataStorage : public BinaryPersistentDataStorage {
 public:
  static constexpr const char* FileName = "settings.dat";
  static SettingsDataStorage& Instance();
  using BinaryPersistentDataStorage::BinaryPersistentDataStorage;
};

}  // namespace Corvane
