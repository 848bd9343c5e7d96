#include "services/ads/Example.h"

#include "engine/reflect/Describe.h"

DESCRIBE(Example) { type.Field<&Example::abTest>("abTest"); }

void Example::OnStart() {
  if (!abTest) return;
  segmentation_->OnIdRedefined.Set<&Example::OnIdRedefined>(this);
  NewAdUnitRequest();
}

void Example::NewAdUnitRequest() {
  const auto onComplete = [self = engine::Ref(this)] {
    if (self && !self->newAdUnit_) self->adUnitId_ = self->segmentation_->GetUnitId();
  };
  segmentation_->Init(onComplete, "", "defauld ad unit", "unique appID");
}

engine::Routine Example::AdIdRequest() {
  for (int i = 0; i < 4; ++i) {
    co_await engine::Seconds(90);
    NewAdUnitRequest();
  }
}

void Example::OnIdRedefined(const std::string& newId) {
  adUnitId_ = newId;
  newAdUnit_ = true;
  segmentation_->OnIdRedefined.Remove<&Example::OnIdRedefined>(this);
}
