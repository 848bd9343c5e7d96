#include "utility/presentation/DebugCanvas.h"

#include "engine/object/Static.h"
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

void DebugCanvas::OnStart() { ToggleUI(DebugUtils::IsDeveloper()); }

void DebugOnly::OnWake() {
  if (!DebugUtils::IsDeveloper()) engine::Destroy(&Owner());
}

namespace {
struct Developer {
  bool isThere = false;
};
}  // namespace

bool DebugUtils::IsDeveloper() { return engine::Static<Developer>().isThere; }
void DebugUtils::SetIsDeveloper(bool isDeveloper) { engine::Static<Developer>().isThere = isDeveloper; }

void DebugUtils::ToggleDebugUI(std::optional<bool> on) {
  if (DebugCanvas* canvas = DebugCanvas::Current()) canvas->ToggleUI(on);
}

void DebugUtils::ClearData() { engine::Preferences::Current().Clear(); }

}  // namespace ElbrinExtra
