#include "factory/logistics/StorageRequest.h"

void StorageRequest::OnCompleted() {
  isCompleted_ = true;
  onRequestCompleted();
}
