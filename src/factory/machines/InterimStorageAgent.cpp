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

void InterimStorageAgent::Check() {
  if (!interim || !permanent) return;
  engine::SceneObject& group = interimParent ? *interimParent : interim->Owner();
  if (group.ActiveSelf() != permanent->Owner().IsActive()) return;
  if (group.ActiveSelf()) {
    Replace(group);
  } else {
    group.SetActive(true);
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
