#include "utility/presentation/DebugCanvas.h"

#include "engine/platform/Preferences.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

DESCRIBE(DebugUI) { type.Method<&DebugUI::OnClosePressed>("OnClosePressed"); }
DESCRIBE(DebugCanvas) {}
DESCRIBE(DebugOnly) {}

void DebugUI::OnClosePressed() { Owner().SetActive(false); }

DebugUI* DebugCanvas::Panel() const { return ObjectExtensions::AutoGetAndCache(this, debugUI_, true); }

bool DebugCanvas::IsOn() const { return Panel() && Panel()->Owner().IsActive(); }

void DebugCanvas::ToggleUI(std::optional<bool> on) {
  if (DebugUI* panel = Panel()) panel->Owner().SetActive(on.value_or(!IsOn()));
}

void DebugCanvas::OnStart() { ToggleUI(DebugUtils::IsDevelopmentBuild()); }

void DebugOnly::OnWake() {
  if (!DebugUtils::IsDevelopmentBuild()) engine::Destroy(&Owner());
}

bool DebugUtils::IsDevelopmentBuild() { return DEVELOPMENT; }

void DebugUtils::ToggleDebugUI(std::optional<bool> on) {
  if (DebugCanvas* canvas = DebugCanvas::Current()) canvas->ToggleUI(on);
}

void DebugUtils::ClearData() { engine::Preferences::Current().Clear(); }

}  // namespace ElbrinExtra
