#include "factory/logistics/StorageRequest.h"

void StorageRequest::OnCompleted() {
  isCompleted_ = true;
  onRequestCompleted();
}

void StorageRequest::DependOn(const std::shared_ptr<StorageRequest>& other) {
  other_ = other;
  dependsOnOther_ = other != nullptr;
}

bool StorageRequest::IsAbandoned() const {
  return onPushReady.IsOrphan() || onPopReady.IsOrphan() || (dependsOnOther_ && other_.expired());
}
