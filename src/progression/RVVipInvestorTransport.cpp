#include "progression/RVVipInvestorTransport.h"

#include "app/assets/AssetEntry.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "motion/VehicleTurning.h"
#include "motion/paths/SimplePathMover.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/ObjectExtensions.h"

using ElbrinExtra::ObjectExtensions::AutoGetAndCache;

DESCRIBE(RVVipInvestorTransportAvatar) {
  type.Field<&RVVipInvestorTransportAvatar::investorSeat>("investorSeat");
  type.Field<&RVVipInvestorTransportAvatar::needBackWheel>("needBackWheel");
}
DESCRIBE(RVVipInvestorTransport) {
  type.Field<&RVVipInvestorTransport::avatarTemplateSelector>("avatarTemplateSelector");
  type.Method<&RVVipInvestorTransport::ResetBackwheel>("ResetBackwheel");
}

RVVipInvestorTransportAvatar* RVVipInvestorTransport::Avatar() const {
  return AutoGetAndCache(this, avatar_, true);
}
ElbrinExtra::Pathing::SimplePathMover* RVVipInvestorTransport::Mover() const {
  return AutoGetAndCache(this, mover_, true);
}
ElbrinExtra::VehicleTurning* RVVipInvestorTransport::VehicleTurning() const {
  return AutoGetAndCache(this, vehicleTurning_, true);
}

void RVVipInvestorTransport::SetupAvatar() {
  if (auto* original =
          AssetSelector::UseValue<RVVipInvestorTransportAvatar>(avatarTemplateSelector, nullptr)) {
    for (RVVipInvestorTransportAvatar* old : Owner().GetAllInChildren<RVVipInvestorTransportAvatar>(true)) {
      engine::Destroy(&old->Owner());
    }
    engine::SceneObject* car = engine::Instantiate(original->Owner(), &Owner());
    car->SetLocalPosition({});
    car->SetLocalRotation({1, 0, 0, 0});
    avatar_ = car->Get<RVVipInvestorTransportAvatar>();
  } else {
    const auto* entry = avatarTemplateSelector.Entry();
    Logger::Error<RVVipInvestorTransport>("{0} has no car: {1}", Name(),
                                          entry ? entry->address.id : std::string());
  }
  if (VehicleTurning()) VehicleTurning()->SetEnabled(!Avatar() || Avatar()->needBackWheel);
}

void RVVipInvestorTransport::ResetBackwheel() {
  if (VehicleTurning() && VehicleTurning()->Enabled()) VehicleTurning()->ResetWheel();
}
