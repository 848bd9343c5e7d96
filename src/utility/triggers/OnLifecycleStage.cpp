#include "utility/triggers/OnLifecycleStage.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(OnLifecycleStage) {
  type.Field<&OnLifecycleStage::stages>("stages");
  type.Field<&OnLifecycleStage::onAwake>("onAwake");
  type.Field<&OnLifecycleStage::onEnable>("onEnable");
  type.Field<&OnLifecycleStage::onStart>("onStart");
  type.Field<&OnLifecycleStage::onDisable>("onDisable");
  type.Field<&OnLifecycleStage::onDestroy>("onDestroy");
  type.Field<&OnLifecycleStage::onAppPause>("onAppPause");
  type.Field<&OnLifecycleStage::onAppResume>("onAppResume");
}

}  // namespace ElbrinExtra
