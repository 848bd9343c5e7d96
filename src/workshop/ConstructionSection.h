#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"

class ConstructionManager;
class IPackage;

/// The workshop in a world's scene.
class ConstructionSection : public WorldSub {
  DESCRIBED(ConstructionSection, engine::Component)

 public:
  ConstructionManager* Manager() const;
  /// Somebody has put it into a storage of the workshop.
  void OnPackageStored(IPackage& package);
  /// That the order in delivery still waits for; 0 while that is not for the workshop.
  float GetUnfulfilledTimbrexOrderVolume() const;
};
