#pragma once
#include <string>

namespace Corvane {

class PersistentData;

/// A model that is part of the player's progress.
class IDataPersistent {
 public:
  virtual ~IDataPersistent() = default;
  /// The name of its own node in its parent's.
  virtual std::string Key() const = 0;
  virtual void SavePersistentData(PersistentData& data) = 0;
  virtual void LoadPersistentData(PersistentData& data) = 0;
};

}  // namespace Corvane
