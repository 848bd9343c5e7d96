#pragma once
#include "factory/logistics/IStorageData.h"
#include "factory/logistics/StorageRequest.h"
#include "model/values/SecuredDouble.h"

class IPort;

/// A place for goods, as all see it who bring or take them. Ask for each with a request.
class IStorage {
 public:
  virtual ~IStorage() = default;
  virtual IStorageData* Data() const = 0;
  /// The volume that it will hold when all requests are done; each counts as one.
  virtual float NetCount() const = 0;
  // How many packages can lie at the bottom, and how many do.
  virtual std::int32_t MaxBaseRowCount() const { return 0; }
  virtual std::int32_t CurrentBaseRowCount() const { return 0; }
  virtual std::vector<IPackage*> Packages() const = 0;  // the top one first
  // Null: it is reached where it stands, or not at all.
  virtual IPort* InPort() const { return nullptr; }
  virtual IPort* OutPort() const { return nullptr; }
  virtual bool IsVisible() const = 0;
  virtual void Push(IPackage& package) = 0;
  virtual IPackage* Pop() = 0;  // null when there is none
  /// The one that the request was served with.
  virtual IPackage* PopSpecific(const StorageRequest& /*request*/) { return Pop(); }
  virtual void Clear() = 0;
  virtual void Setup(IStorageData* data) = 0;
  virtual void Request(const std::shared_ptr<StorageRequest>& request) = 0;
  /// Whether a request would find something to take, or room.
  virtual bool CanRequest(StorageAction action) const = 0;
  // How many more requests it could take on at once.
  virtual float ConcurrentPopables() const;
  virtual float ConcurrentPushables() const;
  engine::Event<> OnChanged;
  engine::Event<> OnChangedForce;  // its packages have moved
};

using IAdvancedStorage = IStorage;  // each can tell how many more requests it could take on

namespace IStorageExt {

/// To the nearest 25th, so that sums of volumes can be compared.
float FixFloatingPoint(float f);
SecuredDouble GetSumPkgValue(const IStorage& storage);
inline float GetConcurrentPopables(const IStorage& storage) { return storage.ConcurrentPopables(); }
inline float GetConcurrentPushables(const IStorage& storage) { return storage.ConcurrentPushables(); }
float GetConcurrent(const IStorage& storage, StorageAction action);
/// What the other side of a move does.
StorageAction Invert(StorageAction action);
/// Where somebody stands who brings goods or takes them: at the port, or where the storage is. Null for a
/// storage that is nowhere.
const engine::SceneObject* GetActionPoint(const IStorage& storage, StorageAction action);

}  // namespace IStorageExt
