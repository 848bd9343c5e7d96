#pragma once
#include <memory>
#include <string_view>

namespace Corvane {

class IDataPersistent;
class PersistentData;

class IPersistentDataStorage {
 public:
  virtual ~IPersistentDataStorage() = default;
  virtual void Store(IDataPersistent& target) = 0;
  virtual void Load(IDataPersistent& target) = 0;
  virtual bool HasData(std::string_view key) const = 0;
  virtual void RemoveData(std::string_view key) = 0;
  virtual std::shared_ptr<PersistentData> GetData(std::string_view key) const = 0;
  virtual void Clear() = 0;
  virtual void Save() = 0;
};

}  // namespace Corvane
