#include "screens/developer/DebugCanvas.h"

#include "engine/base/Random.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Scenes.h"

DESCRIBE(QualityControl) {}
DESCRIBE(DebugCanvas) {
  type.Field<&DebugCanvas::debugPanel>("debugPanel");
  type.Method<&DebugCanvas::Show>("Show");
  type.Method<&DebugCanvas::Hide>("Hide");
  type.Method<&DebugCanvas::ToggleDebugPanel>("ToggleDebugPanel");
  type.Method<&DebugCanvas::ToggleQuality>("ToggleQuality");
  type.Method<&DebugCanvas::ReplaceShader>("ReplaceShader");
  type.Method<&DebugCanvas::TurnOffRenderers>("TurnOffRenderers");
}

namespace {
engine::Ref<DebugCanvas>& Current() { return engine::Static<engine::Ref<DebugCanvas>>(); }
}  // namespace

DebugCanvas* DebugCanvas::Instance() { return Current().Get(); }

void DebugCanvas::OnWake() {
  if (Instance()) return engine::Destroy(&Owner());
  Current() = this;
  if (!Owner().Parent()) engine::Scenes::Current().KeepAcrossLoads(&Owner());
}

void DebugCanvas::Show() { Owner().SetActive(true); }
void DebugCanvas::Hide() { Owner().SetActive(false); }

void DebugCanvas::ToggleQuality() {
  const auto* quality = Owner().GetInChildren<QualityControl>(true);
  if (quality) quality->Owner().SetActive(!quality->Owner().ActiveSelf());
}

void DebugCanvas::ReplaceShader() {
  for (const auto* renderer : engine::Scenes::Current().FindAll<engine::MeshRenderer>()) {
    for (const auto& material : renderer->SharedMaterials()) {
      if (material) material->SetShading(engine::Shading::Unlit);
    }
  }
}

void DebugCanvas::TurnOffRenderers() {
  for (auto* renderer : engine::Scenes::Current().FindAll<engine::MeshRenderer>()) {
    if (renderer->Enabled() && engine::Random::Shared().Value() <= 0.25f) renderer->SetEnabled(false);
  }
}
