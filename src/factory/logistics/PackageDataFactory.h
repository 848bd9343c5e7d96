#pragma once
#include <memory>
#include <string_view>
#include <typeinfo>

#include "factory/logistics/IStorageData.h"
#include "services/persistence/PersistentDataHelper.h"

class APackageData;
class PackageData;
class ProgressPackageData;

/// Makes records of goods, from saves and from each other. A copy takes what a save would keep.
namespace PackageDataFactory {

using Corvane::PersistentData;

/// The class of record that saves call so; `APackageData`, which cannot be made, for an unknown name.
const std::type_info& GetPkgDataType(std::string_view typeId);
/// Null for a class that no save can hold.
const char* GetPkgDataTypeID(const std::type_info& type);
void WriteType(const APackageData& record, PersistentData& data);
/// Null when the node does not tell which class of record it is.
std::shared_ptr<APackageData> Create(PersistentData& data);
std::shared_ptr<APackageData> Create(std::string_view typeId);
template <class T> std::shared_ptr<T> Create() { return engine::Make<T>(); }

std::shared_ptr<APackageData> Duplicate(IPackageData& record);
std::shared_ptr<ProgressPackageData> CloneAsProgress(IPackageData& record);
std::shared_ptr<PackageData> CloneAsStatic(IPackageData& record);

/// One node for each record. What is no record in a save is left out.
template <class Records> void SaveList(PersistentData& data, std::string_view key, const Records& records) {
  std::vector<std::shared_ptr<Corvane::IDataPersistent>> models;
  for (const auto& record : records) {
    models.push_back(std::dynamic_pointer_cast<Corvane::IDataPersistent>(record));
  }
  PersistentDataHelper::SaveList(data, key, models);
}
PackageDatas LoadList(const PersistentData& data, std::string_view key);

}  // namespace PackageDataFactory
