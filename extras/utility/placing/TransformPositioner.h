#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

/// Offers the pose of an object in single values, so that files can wire and animate one axis alone. They
/// have names such as Position, PositionXZ and X, LocalPosition and LocalY, Euler, LocalEulerZ, ScaleX.
class TransformPositioner : public engine::Component {
  DESCRIBED(TransformPositioner, engine::Component)

 public:
  engine::Ref<engine::Transform> customTarget;  // without one, its own object
  engine::Transform& Target() const { return customTarget ? *customTarget : Owner(); }
  void SetTarget(engine::Ref<engine::Transform> target) { customTarget = target; }

  float ScaleUniform() const;  // the mean of the three
  void SetScaleUniform(float scale) { Target().SetLocalScale(glm::vec3(scale)); }
  float ScaleUniformXY() const;
  void SetScaleUniformXY(float scale);

 private:
  template <auto get> auto All() const { return (Target().*get)(); }
  template <auto set, class V> void SetAll(V value) { (Target().*set)(value); }
  template <auto get, int a, int b> glm::vec2 Two() const {
    const glm::vec3 all = All<get>();
    return {all[a], all[b]};
  }
  template <auto get, auto set, int a, int b> void SetTwo(glm::vec2 value) {
    glm::vec3 all = All<get>();
    all[a] = value.x;
    all[b] = value.y;
    (Target().*set)(all);
  }
  template <auto get, int axis> float One() const { return All<get>()[axis]; }
  template <auto get, auto set, int axis> void SetOne(float value) {
    glm::vec3 all = All<get>();
    all[axis] = value;
    (Target().*set)(all);
  }
  template <auto get, auto set>
  static void Describe(engine::TypeBuilder<TransformPositioner>& type, const char* all, const char* x,
                       const char* y, const char* z);
};

}  // namespace ElbrinExtra
