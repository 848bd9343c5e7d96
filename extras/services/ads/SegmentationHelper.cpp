#include "services/ads/SegmentationHelper.h"

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"
#include "services/ads/Mediation.h"
#include "utility/runtime/Logger.h"

DESCRIBE(SegmentationHelper) {}

namespace {
constexpr const char *kDefaultUnit = "5f0a1c9e7b34d268", *kAppId = "timbrexadfunnel";
}

SegmentationHelper* SegmentationHelper::Instance() {
  auto& instance = engine::Static<engine::Ref<SegmentationHelper>>();
  if (!instance) {
    instance = engine::Spawn("SegmentationHelper")->Add<SegmentationHelper>();
    engine::Scenes::Current().KeepAcrossLoads(&instance->Owner());
  }
  return instance.Get();
}

void SegmentationHelper::Setup() {
  Logger::Log<SegmentationHelper>("InitializeSegmentation");
  segmentation_->OnIdRedefined.Set<&SegmentationHelper::SetNewRewardedUnitId>(this);
  Ask();
}

void SegmentationHelper::NewAdUnitRequest() {
  Logger::Log<SegmentationHelper>("NewAdUnitRequest");
  Ask();
}

void SegmentationHelper::Ask() {
  segmentation_->Init(
      [self = engine::Ref(this)] {
        if (self) self->SetAdUnitsWithMediationScript();
      },
      "", kDefaultUnit, kAppId);
}

engine::Routine SegmentationHelper::AdIdRequest() {
  for (int i = 0; i < 4; ++i) {
    co_await engine::Seconds(90);
    NewAdUnitRequest();
  }
}

void SegmentationHelper::SetNewRewardedUnitId(const std::string& newId) {
  Logger::Log<SegmentationHelper>("SetNewRewardedUnitId: {0}", newId);
  adUnitId_ = newId;
  newAdUnit_ = true;
  segmentation_->OnIdRedefined.Remove<&SegmentationHelper::SetNewRewardedUnitId>(this);
  Mediation::Instance().ShouldHotSwitchRewardedID(adUnitId_);
}

void SegmentationHelper::SetAdUnitsWithMediationScript() {
  Logger::Log<SegmentationHelper>("SetAdUnitsWithMediationScript: newAdUnit {0}", newAdUnit_);
  if (newAdUnit_) return;
  adUnitId_ = segmentation_->GetUnitId();
  newAdUnit_ = true;
  Mediation::Instance().ShouldHotSwitchRewardedID(adUnitId_);
}
