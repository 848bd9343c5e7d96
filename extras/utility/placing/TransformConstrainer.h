#pragma once
#include "engine/scene/SceneObject.h"
#include "utility/core/Axis.h"
#include "utility/placing/Space.h"
#include "utility/runtime/IUpdatee.h"
#include "utility/runtime/TransformProperty.h"

namespace ElbrinExtra {

/// Holds its object in place along some axes.
class TransformConstrainer : public engine::Component, public IUpdatee {
  DESCRIBED(TransformConstrainer, engine::Component)

 public:
  struct Constraint {
    DESCRIBED(Constraint)
    bool active = false;
    ElbrinExtra::Space space = ElbrinExtra::Space::Self;  // a scale is always local
    Axis axis = static_cast<Axis>(-1);
    bool useSpecific = false;  // without it, the held value is zero
    glm::vec3 specificValue{0};

    bool World() const { return space == ElbrinExtra::Space::World; }
    glm::vec3 GetValue(const engine::Transform& t, TransformProperty prop) const;
    void SetValue(engine::Transform& t, TransformProperty prop, glm::vec3 v) const;
  };
  Constraint position, rotation, scale;  // the rotation in degrees about each axis
  UpdateType updateType = UpdateType::Normal;

  void Constrain();
  /// The object gets `start` along the axes that are held, or the specific value of the constraint.
  void Constrain(const Constraint& con, glm::vec3 start, TransformProperty prop);

  void OnEnable() override;
  void OnDisable() override;
  void DoUpdate(float, UpdateType, bool) override { Constrain(); }
};

}  // namespace ElbrinExtra
