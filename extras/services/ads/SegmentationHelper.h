#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "services/ads/Segmentation.h"

/// Lets the mediation use the unit of videos that the service has for this device.
class SegmentationHelper : public engine::Component {
  DESCRIBED(SegmentationHelper, engine::Component)

 public:
  /// Whether the game uses it. Then mediation loads nothing before the service has answered.
  static constexpr bool Enable = false;
  static SegmentationHelper* Instance();

  void Setup();
  void NewAdUnitRequest();
  /// Asks four times more, 90 seconds apart.
  engine::Routine AdIdRequest();

  const std::string& AdUnitId() const { return adUnitId_; }
  Ads::Segmentation& Client() { return *segmentation_; }

 private:
  void Ask();
  void SetNewRewardedUnitId(const std::string& newId);
  void SetAdUnitsWithMediationScript();

  std::shared_ptr<Ads::Segmentation> segmentation_ = engine::Make<Ads::Segmentation>();
  std::string adUnitId_ = "YOUR_DEFAULT_AD_UNIT_ID";
  bool newAdUnit_ = false;  // the mediation knows it
};
