#pragma once
#include <functional>

#include "factory/logistics/LocationData.h"

class IPackage;

/// A place for goods: in the world, and the same under the object that they are to lie under.
struct StoragePushLocation {
  StoragePushLocation() = default;
  /// Where that object is.
  explicit StoragePushLocation(engine::SceneObject& t);
  /// `loc` is a place in the world when `toLocal`, else one under the object.
  StoragePushLocation(engine::SceneObject& t, const LocationData& loc, bool toLocal);
  explicit StoragePushLocation(const LocationData& ld) : location(ld), localLocation(ld) {}

  engine::Ref<engine::SceneObject> parent;
  LocationData location, localLocation;
  bool isFoot = false;  // goods stand there; otherwise their middle comes there

  /// Flies a package there in an arc, also when the place moves meanwhile. With `reduceFlip` it turns by no
  /// more than a quarter: goods that are turned by half look the same. Without a duration it is there at
  /// once.
  void CommonJump(IPackage& package, float height, float duration, bool reduceFlip = true,
                  std::function<void()> onComplete = {}) const;
};

bool IsFlying(const IPackage& package);
/// Where it is, without a call.
void StopFlight(const IPackage& package);
/// As if it had arrived.
void CompleteFlight(const IPackage& package);
