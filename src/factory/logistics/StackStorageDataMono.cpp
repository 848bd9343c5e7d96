#include "factory/logistics/StackStorageDataMono.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackageData.h"
#include "factory/logistics/PackageDataFactory.h"

DESCRIBE(StackStorageDataMono) { type.Field<&StackStorageDataMono::capacity>("capacity"); }

void StackStorageDataMono::Push(std::shared_ptr<IPackageData> package) {
  stack_.Push(std::move(package));
  OnChanged();
}

std::shared_ptr<IPackageData> StackStorageDataMono::Pop() {
  auto package = stack_.Pop();
  if (package) OnChanged();
  return package;
}

void StackStorageDataMono::SavePersistentData(Corvane::PersistentData& data) {
  PackageDataFactory::SaveList(data, "packages", stack_.BottomFirst());
}
void StackStorageDataMono::LoadPersistentData(Corvane::PersistentData& data) {
  stack_.Replace(PackageDataFactory::LoadList(data, "packages"));
}
