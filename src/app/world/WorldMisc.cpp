#include "app/world/WorldMisc.h"

#include <algorithm>

#include "app/world/World.h"
#include "commerce/orders/OrderManager.h"
#include "engine/reflect/Describe.h"
#include "services/persistence/PersistentDataHelper.h"
#include "utility/runtime/TimeUtils.h"
#include "utility/runtime/Updater.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionOrder.h"

using Corvane::PersistentData;
using ElbrinExtra::Updater;

DESCRIBE(WorldMisc) {
  type.Field<&WorldMisc::x2SpeedDuration>("x2SpeedDuration");
  type.Field<&WorldMisc::x2SpeedDuration_AdFree>("x2SpeedDuration_AdFree");
  type.Field<&WorldMisc::flashSaleDuration>("flashSaleDuration");
  type.Field<&WorldMisc::flashSaleDuration_AdFree>("flashSaleDuration_AdFree");
  type.Field<&WorldMisc::orderSkipInterval_AdFree>("orderSkipInterval_AdFree");
  type.Field<&WorldMisc::flashSaleInterval_AdFree>("flashSaleInterval_AdFree");
  type.Field<&WorldMisc::constructionSiteSkipInterval_AdFree>("constructionSiteSkipInterval_AdFree");
  type.Field<&WorldMisc::constructionOrderSkipInterval_AdFree>("constructionOrderSkipInterval_AdFree");
  type.Field<&WorldMisc::constructionSkipInterval_AdFree>("constructionSkipInterval_AdFree");
  type.Field<&WorldMisc::offlineDiamondCost>("offlineDiamondCost");
  type.Field<&WorldMisc::offlineDiamondCost_AdFree>("offlineDiamondCost_AdFree");
}

namespace {

constexpr float kTick = 1;

struct SavedNumber {
  const char* key;
  SecuredDouble WorldMisc::*value;
  const char* localKey = nullptr;  // of a time, which older saves have in local time
};
constexpr SavedNumber kSaved[] = {
    {"LastUtc_NewOrderSkip", &WorldMisc::LastTime_NewOrderSkip, "LastTime_NewOrderSkip"},
    {"Cooldown_NewOrderSkip", &WorldMisc::Cooldown_NewOrderSkip},
    {"LastUtc_FlashSaleActivate", &WorldMisc::LastTime_FlashSaleActivate, "LastTime_FlashSaleActivate"},
    {"LastUtc_ConstructionSiteSkip", &WorldMisc::LastTime_ConstructionSiteSkip,
     "LastTime_ConstructionSiteSkip"},
    {"LastUtc_ConstructionOrderSkip", &WorldMisc::LastTime_ConstructionOrderSkip,
     "LastTime_ConstructionOrderSkip"},
    {"Cooldown_ConstructionOrderSkip", &WorldMisc::Cooldown_ConstructionOrderSkip},
    {"LastUtc_ConstructionSkip", &WorldMisc::LastTime_ConstructionSkip, "LastTime_ConstructionSkip"},
};

}  // namespace

bool WorldMisc::AdFree() const { return World() && World()->AdFree(); }
double WorldMisc::CurrentTime() { return TimeUtils::CurrentSecondsUtc(); }

void WorldMisc::Begin() {
  Updater::UnregisterInterval(engine::Ref<ElbrinExtra::IIntervalUpdatee>(this));
  Updater::RegisterInterval(engine::Ref<ElbrinExtra::IIntervalUpdatee>(this), kTick, -1, true);
}
void WorldMisc::Shutdown() { Updater::UnregisterInterval(engine::Ref<ElbrinExtra::IIntervalUpdatee>(this)); }

void WorldMisc::DoUpdateInterval(ElbrinExtra::IntervalUpdate&) {
  const OrderManager* orders = World()->OrderManager();
  if (Cooldown_NewOrderSkip > 0 && orders && !orders->HasCustomerOrder()) Cooldown_NewOrderSkip -= kTick;
  const ConstructionManager* workshop = World()->ConstructionManager();
  if (Cooldown_ConstructionOrderSkip > 0 && workshop &&
      std::all_of(workshop->Orders().begin(), workshop->Orders().end(),
                  [](const auto& order) { return order->IsPending(); })) {
    Cooldown_ConstructionOrderSkip -= kTick;
  }
  // Nobody waits longer because the clock was set back.
  for (SecuredDouble* last :
       {&LastTime_FlashSaleActivate, &LastTime_ConstructionSiteSkip, &LastTime_ConstructionSkip}) {
    *last = SecuredDouble::Min(*last, CurrentTime());
  }
}

void WorldMisc::SavePersistentData(PersistentData& data) {
  for (const SavedNumber& one : kSaved) data.Set(one.key, this->*one.value);
  data.Set("LastTime_FlashSaleActivateFlag", LastTime_FlashSaleActivateFlag);
}

void WorldMisc::LoadPersistentData(PersistentData& data) {
  using namespace PersistentDataHelper;
  for (const SavedNumber& one : kSaved) {
    this->*one.value = one.localKey ? GetUtc<SecuredDouble>(data, one.key, one.localKey)
                                    : GetFinite<SecuredDouble>(data, one.key);
  }
  LastTime_FlashSaleActivateFlag = data.Get<bool>("LastTime_FlashSaleActivateFlag");
}
