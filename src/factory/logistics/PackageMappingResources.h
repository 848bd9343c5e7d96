#pragma once
#include <vector>

#include "engine/content/Asset.h"

class PackageMapping;

/// The kinds of goods of one world. That of the active world serves everybody.
class PackageMappingResources : public engine::Asset {
  DESCRIBED(PackageMappingResources, engine::Asset)

 public:
  std::vector<engine::Ref<PackageMapping>> mappings;

  /// Null between two worlds.
  static PackageMappingResources* Instance();
  void ActivateAsInstance();
  /// Only when it is the one.
  void DeactivateFromInstance();
};
