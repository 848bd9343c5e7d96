#include "factory/machines/works/LogCarrier.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "factory/machines/works/Needs.h"
#include "motion/components/BySpeedMovement.h"

DESCRIBE(LogCarrier) {
  type.Field<&LogCarrier::logEnd1>("logEnd1");
  type.Field<&LogCarrier::logEnd2>("logEnd2");
}

void LogCarrier::Check(const engine::ContentCheck& check) const {
  Need(check, "logEnd1", logEnd1);
  Need(check, "logEnd2", logEnd2);
}

void LogCarrier::UpdateSpeed(float speed) {
  ScaleMovement(speed);
  speedScale = speed;
}

void LogCarrier::SetObject(engine::SceneObject& logTransform) {
  object = &logTransform;
  Owner().SetPose(logTransform.Position(), engine::LookRotation(logTransform.Right()));
  oldParent_ = logTransform.Parent();
  logTransform.SetParent(&Owner());
}

void LogCarrier::CarryLog(glm::vec3 position, glm::vec3 eulerAngles,
                          std::function<void(engine::SceneObject&)> OnCarried, bool delayRotation) {
  carrying_ = true;
  const auto arrive = [this, OnCarried = std::move(OnCarried)] {
    carrying_ = false;
    if (!object) return;
    object->SetParent(oldParent_.Get());
    if (OnCarried) OnCarried(*object);
  };
  Movement().RotateAndMoveToTarget(position, eulerAngles, arrive, delayRotation, /*useMovingTime=*/false);
}
