#pragma once
#include "services/persistence/StorageFile.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

/// One file with one record, which is read when the storage is made and written by Save only. T is a kind of
/// save-tree node.
template <class T> class DataStorage {
 public:
  DataStorage(std::string path, std::shared_ptr<ISerializer> serializer)
      : path_(std::move(path)), serializer_(std::move(serializer)) {
    data_ = StorageFile::Load(path_, *serializer_, engine::TypeName(typeid(T)));
    isCorrupted_ = !data_;
    if (!data_) data_ = std::make_shared<T>();
  }
  DataStorage(const DataStorage&) = delete;
  virtual ~DataStorage() = default;

  const std::string& Path() const { return path_; }
  /// There was no readable record, as on the very first start, and nobody has set one since.
  bool IsCorrupted() const { return isCorrupted_; }
  const std::shared_ptr<T>& Data() const { return data_; }
  virtual void SetData(std::shared_ptr<T> data) {
    data_ = std::move(data);
    isCorrupted_ = false;
  }

  virtual void Save() { Save(path_); }
  void Save(const std::string& path) {
    Logger::_Log(Tag(), "Saving {0}", path);
    StorageFile::Save(path, *serializer_, *data_);
  }
  void Save(std::shared_ptr<T> data) {
    if (!data) throw std::runtime_error("Cannot save NULL to " + path_);
    SetData(std::move(data));
    Save(path_);
  }
  /// Copies the record into another file and form.
  void Save(std::shared_ptr<ISerializer> serializer, const std::string& path) {
    Logger::Log(Tag(), "{0} => {1}", path_, path);
    DataStorage(path, std::move(serializer)).Save(data_);
  }
  virtual void Clear() {}

  /// A record from the cloud that waits to be applied.
  std::shared_ptr<T> DownloadedData;

 private:
  std::string Tag() const { return engine::TypeName(typeid(*this)); }

  std::string path_;
  std::shared_ptr<ISerializer> serializer_;
  std::shared_ptr<T> data_;
  bool isCorrupted_ = false;
};

}  // namespace Corvane
