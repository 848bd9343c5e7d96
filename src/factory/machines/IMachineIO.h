#pragma once
#include <cstdint>
#include <memory>

class IPackage;
class StorageRequest;

/// What the works of a machine see of its input and output.
class IMachineIO {
 public:
  virtual ~IMachineIO() = default;
  virtual std::shared_ptr<StorageRequest> RequestSrcStorage(std::int32_t requestId) = 0;
  virtual std::shared_ptr<StorageRequest> RequestDstStorage(IPackage& package, std::int32_t requestId) = 0;
  /// The oldest input is used up.
  virtual void RemoveLast(bool destroyPackage, IPackage& package) = 0;
  /// What the oldest input becomes; null for goods that nobody can show.
  virtual IPackage* SpawnOutputPackage() = 0;
  virtual bool ShouldRequestInput() const = 0;
};
