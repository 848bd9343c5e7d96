#pragma once
#include "model/idlekit/ISaveable.h"
#include "services/persistence/PersistentData.h"
#include "utility/core/OrderedMap.h"

namespace ElbrinExtra {

/// Records by name, as one file holds them.
class DataObject {
 public:
  void SetObject(std::string_view key, std::shared_ptr<Idle::ISaveableData> value) {
    dict_[key] = std::move(value);
  }
  /// `otherwise` when there is no T under the key.
  template <class T>
  std::shared_ptr<T> GetObject(std::string_view key, std::shared_ptr<T> otherwise = {}) const {
    const auto* found = dict_.Find(key);
    auto object = found ? std::dynamic_pointer_cast<T>(*found) : nullptr;
    return object ? object : otherwise;
  }

  void Store(Corvane::PersistentData& data) const;
  /// Throws for a type that is no save record, and for values that do not suit.
  void Load(const Corvane::PersistentData& data);

 private:
  OrderedMap<std::string, std::shared_ptr<Idle::ISaveableData>> dict_;
};

}  // namespace ElbrinExtra
