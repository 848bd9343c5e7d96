#include "utility/triggers/OnUpdateStage.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/Updater.h"

namespace ElbrinExtra {

DESCRIBE(OnUpdateStage) {
  type.Field<&OnUpdateStage::stages>("stages");
  type.Field<&OnUpdateStage::interval>("interval");
  type.Field<&OnUpdateStage::intervalSeconds>("intervalSeconds");
  type.Field<&OnUpdateStage::intervalRealtime>("intervalRealtime");
  type.Field<&OnUpdateStage::onUpdate>("onUpdate");
  type.Field<&OnUpdateStage::onLateUpdate>("onLateUpdate");
  type.Field<&OnUpdateStage::onFixedUpdate>("onFixedUpdate");
  type.Field<&OnUpdateStage::onIntervalUpdate>("onIntervalUpdate");
}

void OnUpdateStage::OnEnable() {
  Updater::Register(this, UpdateType::All);
  if (interval) Updater::RegisterInterval(this, intervalSeconds, -1, intervalRealtime);
}

void OnUpdateStage::OnDisable() {
  Updater::Unregister(this, UpdateType::All);
  Updater::UnregisterInterval(this);
}

void OnUpdateStage::DoUpdate(float dt, UpdateType updateType, bool) {
  if (updateType == UpdateType::Normal && HasStage(LifecycleStage::Update)) onUpdate(dt);
  if (updateType == UpdateType::Late && HasStage(LifecycleStage::LateUpdate)) onLateUpdate(dt);
  if (updateType == UpdateType::Fixed && HasStage(LifecycleStage::FixedUpdate)) onFixedUpdate(dt);
}

void OnUpdateStage::DoUpdateInterval(IntervalUpdate& entry) { onIntervalUpdate(entry.interval); }

}  // namespace ElbrinExtra
