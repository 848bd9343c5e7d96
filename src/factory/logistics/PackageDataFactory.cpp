/*
 * Makes records of goods by the name that a save holds, and copies them by saving into a temporary
 * node and loading from it. One table ties each name to its class and to a function that makes it,
 * so writing and reading agree. Create from a node reads the name, makes an empty record and lets
 * it load itself. A counter for each thread limits how deep such loads can nest.
 */
#include "factory/logistics/PackageDataFactory.h"

#include <algorithm>

#include "factory/logistics/BundlePackageData.h"
#include "factory/logistics/PackageData.h"

namespace PackageDataFactory {
namespace {

constexpr int kDeepestBundle = 4;  // bundles in bundles that a save may hold
thread_local int depth = 0;

template <class T> std::shared_ptr<APackageData> New() { return engine::Make<T>(); }

struct Kind {
  const char* id;
  const std::type_info& type;
  std::shared_ptr<APackageData> (*make)();
};
// A new class of record needs an entry here, or it is saved without a name and Duplicate cannot
// make it.
const Kind kKinds[] = {
    {"PackageData", typeid(PackageData), New<PackageData>},
    {"ProgressPackageData", typeid(ProgressPackageData), New<ProgressPackageData>},
    {"BundlePackageData", typeid(BundlePackageData), New<BundlePackageData>},
};
const Kind* Find(std::string_view typeId) {
  const auto* kind = std::ranges::find(kKinds, typeId, &Kind::id);
  return kind == std::end(kKinds) ? nullptr : kind;
}

// The record must be an APackageData, or the cast throws std::bad_cast. T loads the fields it
// knows and ignores the stored type name, so a plain record cloned as progress starts at 0.
template <class T> std::shared_ptr<T> CloneAs(IPackageData& record) {
  PersistentData data;
  dynamic_cast<APackageData&>(record).SavePersistentData(data);
  auto copy = engine::Make<T>();
  copy->LoadPersistentData(data);
  return copy;
}

}  // namespace

const std::type_info& GetPkgDataType(std::string_view typeId) {
  const Kind* kind = Find(typeId);
  return kind ? kind->type : typeid(APackageData);
}
const char* GetPkgDataTypeID(const std::type_info& type) {
  for (const Kind& kind : kKinds) {
    // Matches the exact class only; a subclass that is not in the table gets null.
    if (kind.type == type) return kind.id;
  }
  return nullptr;
}

void WriteType(const APackageData& record, PersistentData& data) {
  const char* id = GetPkgDataTypeID(typeid(record));
  data.Set("typeID", id ? Corvane::PersistentValue(id) : Corvane::PersistentValue());
}

std::shared_ptr<APackageData> Create(std::string_view typeId) {
  const Kind* kind = Find(typeId);
  return kind ? kind->make() : nullptr;
}

std::shared_ptr<APackageData> Create(PersistentData& data) {
  // The outermost record is made at depth 0 and the innermost at 3; at depth 4 the result is null.
  auto record = depth < kDeepestBundle ? Create(PersistentDataHelper::ReadText(data, "typeID")) : nullptr;
  if (!record) return nullptr;
  // Restores the depth on every way out, also when loading throws.
  struct Level {
    Level() { ++depth; }
    ~Level() { --depth; }
  } level;
  record->LoadPersistentData(data);
  return record;
}

std::shared_ptr<APackageData> Duplicate(IPackageData& record) {
  PersistentData data;
  dynamic_cast<APackageData&>(record).SavePersistentData(data);
  return Create(data);
}
std::shared_ptr<ProgressPackageData> CloneAsProgress(IPackageData& record) {
  return CloneAs<ProgressPackageData>(record);
}
std::shared_ptr<PackageData> CloneAsStatic(IPackageData& record) { return CloneAs<PackageData>(record); }

PackageDatas LoadList(const PersistentData& data, std::string_view key) {
  PackageDatas records;
  PersistentDataHelper::LoadList(data, key, [&records](PersistentData& node) {
    if (auto record = Create(node)) records.push_back(std::move(record));
  });
  return records;
}

}  // namespace PackageDataFactory
