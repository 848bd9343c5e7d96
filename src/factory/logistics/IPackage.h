#pragma once
#include <glm/vec3.hpp>
#include <memory>

#include "engine/scene/SceneObject.h"

class IPackageData;

/// Goods as they are seen.
class IPackage {
 public:
  virtual ~IPackage() = default;
  virtual glm::vec3 Size() const = 0;
  virtual float VolumeCost() const = 0;
  virtual std::shared_ptr<IPackageData> Data() const = 0;
  virtual engine::SceneObject& Transform() const = 0;
  virtual void Setup(std::shared_ptr<IPackageData> record) = 0;
  /// It lets go of its record, which lives on.
  virtual void SeparateData() = 0;
  /// Back into its pool. Its record ends.
  virtual void DoDestroy() = 0;
};
