#pragma once
#include <vector>

#include "engine/content/Asset.h"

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
  void ActivateAsInstance();
  /// Only when it is the one.
  void DeactivateFromInstance();

  // Null for what it does not have.
  PackageMapping* FindMapping(const engine::Type* viewType) const;
  PackageMapping* FindMapping(const IPackageData& record) const;
  APackage* FindTemplate(const IPackageData& record) const;
  PackageMapping* LogMapping() const;
};
