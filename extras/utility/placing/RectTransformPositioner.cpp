#include "utility/placing/RectTransformPositioner.h"

#include "engine/reflect/Describe.h"

using engine::RectTransform;

namespace ElbrinExtra {

template <auto get, auto set>
void RectTransformPositioner::Describe(engine::TypeBuilder<RectTransformPositioner>& type, const char* both,
                                       const char* x, const char* y) {
  using P = RectTransformPositioner;
  type.Property<&P::Both<get>, &P::SetBoth<set>>(both);
  type.Property<&P::One<get, 0>, &P::SetOne<get, set, 0>>(x);
  type.Property<&P::One<get, 1>, &P::SetOne<get, set, 1>>(y);
}

DESCRIBE(RectTransformPositioner) {
  using R = RectTransform;
  type.Field<&RectTransformPositioner::customTarget>("customTarget");
  Describe<&R::OffsetMin, &R::SetOffsetMin>(type, "OffsetMin", "OffsetMinX", "OffsetMinY");
  Describe<&R::OffsetMax, &R::SetOffsetMax>(type, "OffsetMax", "OffsetMaxX", "OffsetMaxY");
  Describe<&R::AnchorMin, &R::SetAnchorMin>(type, "AnchorMin", "AnchorMinX", "AnchorMinY");
  Describe<&R::AnchorMax, &R::SetAnchorMax>(type, "AnchorMax", "AnchorMaxX", "AnchorMaxY");
  Describe<&R::Pivot, &R::SetPivot>(type, "Pivot", "PivotX", "PivotY");
  Describe<&R::SizeDelta, &R::SetSizeDelta>(type, "SizeDelta", "SizeDeltaX", "SizeDeltaY");
}

RectTransform* RectTransformPositioner::Target() const {
  return customTarget ? customTarget.Get() : RectTransform::Of(Owner());
}

void RectTransformPositioner::SetTarget(engine::Ref<RectTransform> target) {
  customTarget = target.Get() == RectTransform::Of(Owner()) ? nullptr : target.Get();
}

}  // namespace ElbrinExtra
