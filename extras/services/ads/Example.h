#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "services/ads/Segmentation.h"

/// Shows how a game without any mediation asks for its unit of videos.
class Example : public engine::Component {
  DESCRIBED(Example, engine::Component)

 public:
  bool abTest = true;

  void NewAdUnitRequest();
  /// Asks four times more, 90 seconds apart.
  engine::Routine AdIdRequest();

  const std::string& AdUnitId() const { return adUnitId_; }
  Ads::Segmentation& Client() { return *segmentation_; }

  void OnStart() override;

 private:
  void OnIdRedefined(const std::string& newId);

  std::shared_ptr<Ads::Segmentation> segmentation_ = engine::Make<Ads::Segmentation>();
  std::string adUnitId_;
  bool newAdUnit_ = false;
};
