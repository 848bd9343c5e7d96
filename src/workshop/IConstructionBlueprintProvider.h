#pragma once

class Blueprint;

/// Something that stands for a building, or for a part of one.
class IConstructionBlueprintProvider {
 public:
  virtual ~IConstructionBlueprintProvider() = default;
  /// Null while there is none.
  virtual Blueprint* GetBlueprint() const = 0;
};
