#include "factory/machines/InterimStorageAgent.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorage.h"
#include "factory/logistics/InstantTransporter.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/logistics/StackStorageGroupData.h"
#include "factory/machines/IndoorManager.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(InterimStorageAgent) {
  type.Field<&InterimStorageAgent::indoorInterimDataIndex>("indoorInterimDataIndex");
  type.Field<&InterimStorageAgent::interimParent>("interimParent");
  type.Field<&InterimStorageAgent::interim>("interim");
  type.Field<&InterimStorageAgent::permanent>("permanent");
  type.Field<&InterimStorageAgent::disableOnReplacement>("disableOnReplacement");
  type.Field<&InterimStorageAgent::instantTransporter>("instantTransporter");
}

void InterimStorageAgent::OnWorldInit() {
  const Corvane::Idle::World* world = WorldData();
  const auto* group =
      world && world->IndoorManager() ? world->IndoorManager()->interimStorageGroup.Get() : nullptr;
  const auto index = static_cast<std::size_t>(indoorInterimDataIndex);
  if (!interim || !group || indoorInterimDataIndex < 0 || index >= group->storageDatas.size()) return;
  interim->Setup(group->storageDatas[index].Get());
}

engine::SceneObject* InterimStorageAgent::InterimObject() const {
  return interimParent ? interimParent.Get() : interim ? &interim->Owner() : nullptr;
}
bool InterimStorageAgent::IsInterim() const { return InterimObject() && InterimObject()->ActiveSelf(); }
bool InterimStorageAgent::PermanentActive() const { return permanent && permanent->Owner().IsActive(); }

void InterimStorageAgent::Check() {
  if (!interim || !permanent || IsInterim() != PermanentActive()) return;
  if (IsInterim()) {
    Replace(*InterimObject());
  } else {
    InterimObject()->SetActive(true);
  }
}

void InterimStorageAgent::Replace(engine::SceneObject& group) {
  group.SetActive(false);
  if (!instantTransporter) instantTransporter = Owner().Add<InstantTransporter>();
  instantTransporter->src = interim;
  instantTransporter->dst = permanent;
  instantTransporter->Begin();
  const auto isDone = [from = interim, mover = instantTransporter] {
    const IStorageData* data = from ? from->Data() : nullptr;
    return !mover->IsBusy() && (!data || data->Count() <= 0);
  };
  Extensions::WaitUntil(*instantTransporter, isDone, [mover = instantTransporter] { Destroy(mover.Get()); });
  if (disableOnReplacement) SetEnabled(false);
}
