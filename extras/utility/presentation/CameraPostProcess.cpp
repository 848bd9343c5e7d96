#include "utility/presentation/CameraPostProcess.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::PostProcessing {

DESCRIBE(CameraPostProcess) {
  type.Field<&CameraPostProcess::isOn>("isOn");
  type.Field<&CameraPostProcess::material>("material");
}

void CameraPostProcess::Apply(const engine::Ref<engine::Material>& effect) {
  auto* camera = Owner().Get<engine::Camera>();
  const bool isOthers = camera && !effect && camera->effect != shown_;
  if (camera && !isOthers) camera->effect = effect;
  shown_ = effect;
}

}  // namespace ElbrinExtra::PostProcessing
