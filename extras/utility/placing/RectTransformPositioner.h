#pragma once
#include "engine/canvas/RectTransform.h"

namespace ElbrinExtra {

/// Offers the layout of a rectangle in single values, so that files can wire and animate one of them alone.
/// They have names such as OffsetMin, OffsetMinX, AnchorMaxY, PivotX and SizeDelta.
class RectTransformPositioner : public engine::Component {
  DESCRIBED(RectTransformPositioner, engine::Component)

 public:
  engine::Ref<engine::RectTransform> customTarget;  // without one, that of its own object
  /// Null when there is none: then it reads zeros, and writes nothing.
  engine::RectTransform* Target() const;
  void SetTarget(engine::Ref<engine::RectTransform> target);

 private:
  template <auto get> glm::vec2 Both() const {
    const engine::RectTransform* target = Target();
    return target ? (target->*get)() : glm::vec2(0);
  }
  template <auto set> void SetBoth(glm::vec2 value) {
    if (engine::RectTransform* target = Target()) (target->*set)(value);
  }
  template <auto get, int axis> float One() const { return Both<get>()[axis]; }
  template <auto get, auto set, int axis> void SetOne(float value) {
    glm::vec2 both = Both<get>();
    both[axis] = value;
    SetBoth<set>(both);
  }
  template <auto get, auto set>
  static void Describe(engine::TypeBuilder<RectTransformPositioner>& type, const char* both, const char* x,
                       const char* y);
};

}  // namespace ElbrinExtra
