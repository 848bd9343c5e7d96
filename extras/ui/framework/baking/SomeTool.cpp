#include "ui/framework/baking/SomeTool.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/switches/PropertyBlockSetter.h"
#include "utility/runtime/VectorExtensions.h"

namespace Corvane {

DESCRIBE(SomeTool) {
  type.Field<&SomeTool::material>("material");
  type.Field<&SomeTool::targets>("targets");
  type.Method<&SomeTool::DoAll>("DoAll");
  type.Method<&SomeTool::Do>("Do");
}

void SomeTool::DoAll() {
  for (const auto& target : targets) Do(target.Get());
}

void SomeTool::Do(engine::SceneObject* sceneObject) {
  if (!sceneObject) return;
  for (engine::MeshRenderer* renderer : sceneObject->GetAllInChildren<engine::MeshRenderer>()) {
    if (renderer->Name().find("Shadow") == std::string::npos) Change(*renderer);
  }
}

void SomeTool::Change(engine::MeshRenderer& renderer) {
  auto* setter = renderer.Owner().Get<PropertyBlockSetter>();
  if (!setter) {
    const engine::Material& before = renderer.MaterialInUse();
    BindingData place;
    place.kind = BindingData::Kind::Vector4;
    // Scale first: that is how shaders read it.
    place.text = Extensions::ToSerializeString(glm::vec4(before.TextureScale(), before.TextureOffset()));
    setter = renderer.Owner().Add<PropertyBlockSetter>([&](PropertyBlockSetter& one) {
      one.renderer = &renderer;
      one.values = {{"_MainTex_ST", place}};
    });
  }
  renderer.SetSharedMaterial(material);
  setter->Set();
}

}  // namespace Corvane
