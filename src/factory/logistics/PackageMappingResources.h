#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "utility/core/OrderedMap.h"

class APackage;
class IPackageData;
class PackageMapping;

/// The kinds of goods of one world. That of the active world serves everybody.
class PackageMappingResources : public engine::Asset {
  DESCRIBED(PackageMappingResources, engine::Asset)

 public:
  std::vector<engine::Ref<PackageMapping>> mappings;

  /// Between two worlds the one in content/PackageMappingResources.yaml, or null.
  static PackageMappingResources* Instance();
  /// Its kinds keep the classes of their views as long as it is the one.
  void ActivateAsInstance();
  /// Only when it is the one.
  void DeactivateFromInstance();

  const std::vector<engine::Ref<PackageMapping>>& Mappings() const { return mappings; }
  /// By the classes of their views, as they were when somebody first asked.
  const OrderedMap<const engine::Type*, PackageMapping*>& MappingTypes() const;
  // Null for what it does not have.
  PackageMapping* FindMapping(const engine::Type* viewType) const;
  PackageMapping* FindMapping(const IPackageData& record) const;
  template <class T> PackageMapping* FindMapping() const { return FindMapping(&engine::TypeOf<T>()); }
  APackage* FindTemplate(const IPackageData& record) const;
  PackageMapping* LogMapping() const;

 private:
  mutable OrderedMap<const engine::Type*, PackageMapping*> mappingTypes_;
};
