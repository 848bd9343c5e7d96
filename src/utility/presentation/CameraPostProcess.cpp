#include "utility/presentation/CameraPostProcess.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::PostProcessing {

DESCRIBE(CameraPostProcess) {
  type.Field<&CameraPostProcess::isOn>("isOn");
  type.Field<&CameraPostProcess::material>("material");
}

void CameraPostProcess::Apply(const engine::Ref<engine::Material>& effect) {
  if (auto* camera = Owner().Get<engine::Camera>()) camera->effect = effect;
}

}  // namespace ElbrinExtra::PostProcessing
