#pragma once
#include <optional>
#include <vector>

#include "factory/logistics/APackage.h"

class BundlePackageData;

/// As wide and high as what it holds.
class BundlePackage : public APackage {
  DESCRIBED(BundlePackage, APackage)

 public:
  std::int32_t columnCount = 2;
  glm::vec3 unitSize{1.75f, 1.75f, 13.5f};
  float unitVolumeCost = 1;
  engine::Ref<engine::SceneObject> scaleRoot;

  BundlePackageData* BundleData() const;
  void Setup(std::shared_ptr<IPackageData> record) override;
  /// Copies of their records go in, in that order.
  void SetPackages(const std::vector<IPackage*>& packages);
  /// Fits it to what it holds.
  void RefreshBundle();

 private:
  std::optional<float> authoredVolumeCost_;
};
