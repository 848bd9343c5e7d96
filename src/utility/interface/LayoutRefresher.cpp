#include "utility/interface/LayoutRefresher.h"

#include "engine/canvas/LayoutGroup.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(LayoutRefresher) {
  type.Method<&LayoutRefresher::Refresh>("Refresh");
  type.Method<&LayoutRefresher::Refresh_Delay>("Refresh_Delay");
}

namespace {

void Rebuild(LayoutGroup* group, SceneObject& object) {
  if (group && group->Enabled()) {
    group->SetEnabled(false);
    group->SetEnabled(true);
  }
  if (RectTransform* rect = RectTransform::Of(object)) Layout::Settle(*rect);
}

}  // namespace

void LayoutRefresher::Refresh() { Rebuild(ObjectExtensions::AutoGetAndCache(this, group_, true), Owner()); }

void LayoutRefresher::Refresh_Delay() {
  if (IsActiveAndEnabled()) Extensions::WaitForFrames(*this, 2, [this] { Refresh(); });
}

void LayoutRefresher::StaticRefresh(SceneObject& object) {
  Rebuild(object.GetInChildren<LayoutGroup>(true), object);
}

}  // namespace ElbrinExtra
