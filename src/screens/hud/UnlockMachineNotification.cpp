#include "screens/hud/UnlockMachineNotification.h"

#include <algorithm>

#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/MachineData.h"
#include "utility/runtime/EventDispatcher.h"

DESCRIBE(UnlockMachineNotification) {
  type.Property<&UnlockMachineNotification::NotiCount>("NotiCount");
  type.Property<&UnlockMachineNotification::ShowNoti>("ShowNoti");
}

void UnlockMachineNotification::ResetListeners(bool remove, bool add) {
  using Self = UnlockMachineNotification;
  AUINotification::ResetListeners(remove, add);
  EventDispatcher& bus = EventDispatcher::Instance();
  if (remove) bus.RemoveListener<&Self::OnGoldChanged>(Corvane::EventType::GoldChanged, this);
  if (add) bus.AddListener<&Self::OnGoldChanged>(Corvane::EventType::GoldChanged, this);
}

/// Whoever buys a machine pays first, and has it then.
void UnlockMachineNotification::OnLate() {
  if (!std::exchange(queuedRefresh_, false)) return;
  std::vector<MachineData*> machines;
  if (World()) machines = WorldExtensions::GetAllMachines(*World());
  // The next one of each line: what nobody can buy yet is no news.
  notiCount_ =
      static_cast<std::int32_t>(std::count_if(machines.begin(), machines.end(), [this](const auto* one) {
        return one->IsForSale() && one->unlockCost <= World()->Gold();
      }));
  RebindAll();
}
