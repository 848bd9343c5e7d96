#include "services/ads/OtherMediations.h"

#include "utility/runtime/Executor.h"

void DummyMediation::Initialize(std::function<void()> callback, bool /*supportInterstitial*/,
                                bool /*supportBanner*/) {
  Executor::Instance()->Delay(2, std::move(callback));
}

namespace Corvane {

namespace {
constexpr const char* kUnit = "FakeUnit";
}

void FakeMediation::Initialize(std::function<void()> callback, bool /*supportInterstitial*/,
                               bool /*supportBanner*/) {
  Executor::Instance()->Delay(4, std::move(callback));
}

void FakeMediation::LoadRewarded() {
  Executor::Instance()->Delay(3, [this] {
    rvLoaded_ = true;
    OnRewardedAdLoaded(kUnit);
  });
}

void FakeMediation::ShowRewarded() {
  rvLoaded_ = false;
  Executor::Instance()->Delay(1, [this] {
    OnRewardedAdReceivedReward(kUnit, {});
    OnRewardedAdDismissed(kUnit);
  });
}

}  // namespace Corvane
