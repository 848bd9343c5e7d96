#pragma once
#include <memory>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "factory/logistics/StoragePushLocation.h"

class IPackage;
class IStorage;

enum class StorageAction : std::int32_t { None = 0, Push = 1, Pop = 2, Both = 3 };
DESCRIBED_FLAGS(StorageAction, Push, Pop)
/// Whether all of these are among the actions.
constexpr bool Contains(StorageAction actions, StorageAction these) {
  return (static_cast<std::int32_t>(actions) & static_cast<std::int32_t>(these)) ==
         static_cast<std::int32_t>(these);
}

/// Asks a storage for room, or for a package. The storage serves one after the other: it calls back, and goes
/// on to the next when the request is completed. Only then has the requester anything to do with its goods.
class StorageRequest : public engine::Object {
 public:
  explicit StorageRequest(StorageAction a) : action(a) {}

  const StorageAction action;
  engine::Ref<IStorage> storage;  // that has taken it on; never a bridge, which may lead elsewhere by now
  engine::Callback<const StoragePushLocation&> onPushReady;  // there is room, here
  engine::Callback<IPackage*> onPopReady;                    // the package, still in the storage; may be null
  engine::Callback<> onDropped;  // the storage was cleared before it came to this request
  engine::Event<> onRequestCompleted;

  float FutureValue() const { return action == StorageAction::Pop ? -1.0f : 1.0f; }
  /// The requester does not want it any more. He still completes it.
  void Invalidate() { isInvalid_ = true; }
  bool IsInvalid() const { return isInvalid_; }
  void OnCompleted();
  bool IsCompleted() const { return isCompleted_; }

  /// It is worth nothing without the other request, from now on or, with null, no longer.
  void DependOn(const std::shared_ptr<StorageRequest>& other);
  /// Nobody is left who could complete it.
  bool IsAbandoned() const;

 private:
  bool isInvalid_ = false, isCompleted_ = false, dependsOnOther_ = false;
  std::weak_ptr<StorageRequest> other_;
};

class PushRequest : public StorageRequest {
 public:
  PushRequest() : StorageRequest(StorageAction::Push) {}
};
class PopRequest : public StorageRequest {
 public:
  PopRequest() : StorageRequest(StorageAction::Pop) {}
};
