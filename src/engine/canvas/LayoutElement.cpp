/*
 * Offers sizes set by hand to the layout, and marks it when the component is switched on or off,
 * since Layout passes over disabled components.
 */
#include "engine/canvas/LayoutElement.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(LayoutElement) {
  type.Property<&LayoutElement::Size, &LayoutElement::SetSize>("size")
      .Stored();  // first: the others refine it
  type.Property<&LayoutElement::MinSize, &LayoutElement::SetMinSize>("minSize").Stored();
  type.Property<&LayoutElement::PreferredSize, &LayoutElement::SetPreferredSize>("preferredSize").Stored();
  type.Property<&LayoutElement::FlexibleSize, &LayoutElement::SetFlexibleSize>("flexibleSize").Stored();
  type.Property<&LayoutElement::IgnoresLayout, &LayoutElement::SetIgnoresLayout>("ignoresLayout").Stored();
}

void LayoutElement::SetSize(glm::vec2 size) {
  SetMinSize(size);
  SetPreferredSize(size);
}

void LayoutElement::OnEnable() { Layout::Mark(RectTransform::Need(Owner())); }
// Unlike enabling, which needs a rectangle, this marks one only if the object has it.
void LayoutElement::OnDisable() { Layout::Mark(*this); }

}  // namespace engine
