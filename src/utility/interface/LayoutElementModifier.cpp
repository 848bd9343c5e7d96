#include "utility/interface/LayoutElementModifier.h"

#include "engine/canvas/LayoutElement.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/interface/CanvasGroupModifier.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

DESCRIBE(LayoutElementModifier) {
  type.Field<&LayoutElementModifier::autoAddLayoutElement>("autoAddLayoutElement");
  type.Field<&LayoutElementModifier::autoCanvasGroupModifier>("autoCanvasGroupModifier");
  type.Property<&LayoutElementModifier::IsOn, &LayoutElementModifier::SetIsOn>("IsOn");
  type.Method<&LayoutElementModifier::Toggle>("Toggle");
  type.Method<&LayoutElementModifier::SetOn>("SetOn");
  type.Method<&LayoutElementModifier::SetOff>("SetOff");
}

namespace {

template <class T> T* Own(const engine::Component& modifier, engine::Ref<T>& cache, bool adds) {
  engine::SceneObject& object = modifier.Owner();
  if (!cache) cache = adds ? ObjectExtensions::GetOrAddComponent<T>(object) : object.Get<T>();
  return cache.Get();
}

}  // namespace

engine::LayoutElement* LayoutElementModifier::LayoutElement() const {
  return Own(*this, element_, autoAddLayoutElement);
}
CanvasGroupModifier* LayoutElementModifier::CanvasGroupModifier() const {
  return Own(*this, group_, autoCanvasGroupModifier);
}

bool LayoutElementModifier::IsOn() const {
  const engine::LayoutElement* element = LayoutElement();
  return element && !element->IgnoresLayout();
}

void LayoutElementModifier::Toggle(bool on) {
  if (engine::LayoutElement* element = LayoutElement()) element->SetIgnoresLayout(!on);
  if (ElbrinExtra::CanvasGroupModifier* group = CanvasGroupModifier()) group->Toggle(on);
}

std::optional<float> LayoutElementModifier::Managed(int axis) const {
  const engine::LayoutElement* element = LayoutElement();
  if (!element) return std::nullopt;
  const float size = element->MinSize()[axis];
  return size >= 0 && size == element->PreferredSize()[axis] ? std::optional(size) : std::nullopt;
}

void LayoutElementModifier::SetManaged(int axis, std::optional<float> size) {
  engine::LayoutElement* element = LayoutElement();
  if (!element) return;
  glm::vec2 min = element->MinSize(), preferred = element->PreferredSize();
  min[axis] = preferred[axis] = size.value_or(-1) >= 0 ? *size : -1;
  element->SetMinSize(min);
  element->SetPreferredSize(preferred);
}

}  // namespace ElbrinExtra
