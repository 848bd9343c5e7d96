#include "factory/logistics/TransporterData.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/PackageData.h"

DESCRIBE(TransporterData) { type.Field<&TransporterData::capacity>("capacity"); }
DESCRIBE(SimpleTransporterData) {}
DESCRIBE(SimpleTransporterDataMono) {}

void TransporterData::Push(std::shared_ptr<IPackageData> package) {
  if (!std::dynamic_pointer_cast<APackageData>(package)) return;
  stack_.Push(std::move(package));
  OnChanged();
}

std::shared_ptr<IPackageData> TransporterData::Pop() {
  auto package = stack_.Pop();
  if (package) OnChanged();
  return package;
}
