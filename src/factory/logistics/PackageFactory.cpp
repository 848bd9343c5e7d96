/*
 * Keeps the names under which saves know the classes of views, and spawns the view for a record.
 * Each Kind adds itself to one list when it is constructed, and the lookups walk that list in
 * either direction. For a view, the active PackageMappingResources chooses a template, the pool
 * supplies a package made from it, and Setup ties that to the record.
 */
#include "factory/logistics/PackageFactory.h"

#include "factory/logistics/BundlePackage.h"
#include "factory/logistics/IPackageData.h"
#include "factory/logistics/PackageMappingResources.h"
#include "services/persistence/PersistentDataHelper.h"
#include "utility/presentation/Pooling.h"

namespace PackageFactory {
namespace {

// A static inside a function is made on first use, so a Kind in another source file can register
// during static initialization, whichever file comes first.
std::vector<const Kind*>& Kinds() {
  static std::vector<const Kind*> kinds;
  return kinds;
}

using engine::TypeOf;
const Kind kLog("Log", TypeOf<Log>()), kBoard("Board", TypeOf<Board>()),
    kHalfCutLog("HalfCutLog", TypeOf<HalfCutLog>()), kSquareLog("SquareLog", TypeOf<SquareLog>()),
    kSandedBoard("SandedBoard", TypeOf<SandedBoard>()), kBundle("Bundle", TypeOf<BundlePackage>());

}  // namespace

// The list keeps the address, so a Kind must live as long as lookups are made.
Kind::Kind(const char* id, const engine::Type& type) : id(id), type(type) { Kinds().push_back(this); }

const engine::Type* GetPkgType(std::string_view typeId) {
  for (const Kind* kind : Kinds()) {
    if (kind->id == typeId) return &kind->type;
  }
  return nullptr;
}

const char* GetPkgTypeID(const engine::Type* type) {
  for (const Kind* kind : Kinds()) {
    if (&kind->type == type) return kind->id;
  }
  return nullptr;
}

void WriteViewType(const engine::Type* type, Corvane::PersistentData& data, std::string_view key) {
  // Null for no view or an unregistered class; the key then gets an empty value.
  const char* id = GetPkgTypeID(type);
  data.Set(key, id ? Corvane::PersistentValue(id) : Corvane::PersistentValue());
}

void WriteViewType(const IPackageData& record, Corvane::PersistentData& data, std::string_view key) {
  WriteViewType(record.ViewType(), data, key);
}

const engine::Type* GetViewType(const Corvane::PersistentData& data, std::string_view key) {
  return GetPkgType(PersistentDataHelper::ReadText(data, key));
}

IPackage* CreatePackage(const std::shared_ptr<IPackageData>& record) {
  const auto* kinds = PackageMappingResources::Instance();
  APackage* original = kinds ? kinds->FindTemplate(*record) : nullptr;
  if (!original) return nullptr;
  APackage* package = ElbrinExtra::Pooling::Pooling::Spawn(original);
  package->Setup(record);
  return package;
}

IPackage* CreatePackageOrPlaceholder(const std::shared_ptr<IPackageData>& record) {
  if (IPackage* package = CreatePackage(record)) return package;
  auto* placeholder = engine::Spawn("Unknown goods")->Add<APackage>();
  // No template supplies a volume here, so it is taken from the record.
  placeholder->volumeCost = record->VolumeCost();
  placeholder->Setup(record);
  return placeholder;
}

}  // namespace PackageFactory
