#pragma once
#include <memory>
#include <vector>

#include "engine/object/Event.h"

class IPackageData;
using PackageDatas = std::vector<std::shared_ptr<IPackageData>>;

/// What a storage holds.
class IStorageData {
 public:
  virtual ~IStorageData() = default;
  /// In the order in which they can be taken.
  virtual PackageDatas Packages() const = 0;
  virtual float Count() const = 0;  // their volume; of some, their number
  virtual float Capacity() const = 0;
  engine::Event<> OnChanged;
  engine::Event<> OnManualChanged;  // by somebody who went past the storage
  virtual void Push(std::shared_ptr<IPackageData> package) = 0;
  virtual std::shared_ptr<IPackageData> Pop() = 0;         // null when it is empty
  virtual std::shared_ptr<IPackageData> Peek() const = 0;  // the same
  /// They end.
  virtual void Clear() = 0;
  /// While it is true, pushes and pops are silent.
  bool IsBatching = false;
};

namespace IStorageDataExt {

// 0 for null.
float PkgCountByVolume(const IStorageData* data);
float PkgCountByNumber(const IStorageData* data);

}  // namespace IStorageDataExt
