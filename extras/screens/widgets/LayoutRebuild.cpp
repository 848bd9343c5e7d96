#include "screens/widgets/LayoutRebuild.h"

#include "engine/canvas/Layout.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(LayoutRebuild) {
  type.Field<&LayoutRebuild::target>("target");
  type.Field<&LayoutRebuild::refreshParent>("refreshParent");
  type.Field<&LayoutRebuild::refreshGrandParent>("refreshGrandParent");
  type.Method<static_cast<void (LayoutRebuild::*)()>(&LayoutRebuild::Rebuild)>("Rebuild");
  type.Method<static_cast<void (LayoutRebuild::*)()>(&LayoutRebuild::RebuildOnEndFrame)>("RebuildOnEndFrame");
  type.Method<static_cast<void (LayoutRebuild::*)()>(&LayoutRebuild::RebuildNextFrame)>("RebuildNextFrame");
}

void LayoutRebuild::Rebuild() {
  if (!target) return;
  const auto settle = [](engine::RectTransform* rect) {
    if (!rect) return;
    engine::Layout::Mark(*rect);
    engine::Layout::Settle(*rect);
  };
  engine::RectTransform* parent = target->Parent();
  if (refreshParent) settle(parent);
  if (refreshGrandParent && parent) settle(parent->Parent());
  if (!refreshParent && !refreshGrandParent) settle(target.Get());
}

void LayoutRebuild::RebuildOnEndFrame() {
  Extensions::WaitForEndOfFrame(*this, [this] { Rebuild(); });
}
void LayoutRebuild::RebuildNextFrame() {
  Extensions::WaitForFrames(*this, 2, [this] { Rebuild(); });
}
