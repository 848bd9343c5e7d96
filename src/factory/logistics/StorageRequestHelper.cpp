#include "factory/logistics/StorageRequestHelper.h"

#include "factory/logistics/IStorage.h"

namespace {

engine::Routine SubmitWhenPossible(engine::Ref<IStorage> storage, std::shared_ptr<StorageRequest> request) {
  const StorageAction action = request->action;
  co_await engine::Until([storage, action] { return !storage || storage->CanRequest(action); });
  if (storage) storage->Request(request);
}

}  // namespace

engine::RoutineHandle StorageRequestHelper::RequestTilGranted(engine::Component& host, IStorage& storage,
                                                              std::shared_ptr<StorageRequest> request) {
  return host.StartRoutine(SubmitWhenPossible(&storage, std::move(request)));
}
