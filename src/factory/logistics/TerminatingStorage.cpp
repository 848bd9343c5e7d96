#include "factory/logistics/TerminatingStorage.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"

DESCRIBE(TerminatingStorage) {}

void TerminatingStorage::Push(IPackage& package) {
  package.DoDestroy();
  InvokeChanged();
}

void TerminatingStorage::Request(const std::shared_ptr<StorageRequest>& request) {
  if (request->action == StorageAction::Push) {
    request->onPushReady({&Owner(), Owner().Position(), Owner().Rotation()});
  } else {
    request->onPopReady(nullptr);
  }
}
