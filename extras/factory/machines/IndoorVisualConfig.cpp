#include "factory/machines/IndoorVisualConfig.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "motion/components/WorkerAvatar.h"

DESCRIBE(IndoorVisualConfig) {
  type.Field<&IndoorVisualConfig::workerAvatar>("workerAvatar");
  type.Field<&IndoorVisualConfig::wallTemplateEven>("wallTemplateEven");
  type.Field<&IndoorVisualConfig::wallTemplateOdd>("wallTemplateOdd");
}
