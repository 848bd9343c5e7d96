#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/reflect/Type.h"

namespace ElbrinExtra::Idle {

/// The base of records that are saved: plain described fields. Files make no other objects.
class ISaveableData : public engine::Object {
  DESCRIBED(ISaveableData, engine::Object)
};

/// Has a record in the file of its owner.
class ISaveable {
 public:
  virtual ~ISaveable() = default;
  virtual std::string SaveKey() const = 0;
  virtual std::vector<ISaveable*> AllSavables() = 0;  // it and those that it owns
  virtual std::shared_ptr<ISaveableData> GetSaveData() const = 0;
  /// Null when there is no record.
  virtual void LoadFromSaveData(const std::shared_ptr<ISaveableData>& record) = 0;
};

}  // namespace ElbrinExtra::Idle
