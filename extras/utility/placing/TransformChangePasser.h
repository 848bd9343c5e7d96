#pragma once
#include <optional>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/IUpdatee.h"
#include "utility/runtime/TransformProperty.h"

namespace ElbrinExtra {

/// Watches an object, and tells when it moves, turns or grows.
class TransformChangePasser : public engine::Component, public IUpdatee {
  DESCRIBED(TransformChangePasser, engine::Component)

 public:
  engine::Ref<engine::Transform> target;  // without one, its own object
  TransformProperty transformProperty = static_cast<TransformProperty>(-1);
  UpdateType updateType{};  // when it looks: a file has to say it
  using BoolEvent = engine::WiredEvent<bool>;
  engine::WiredEvent<> onChanged;
  BoolEvent onUpdated;  // at each look

  engine::Transform& Target() const { return target ? *target : Owner(); }
  void Work();

  void OnEnable() override;
  void OnDisable() override;
  void DoUpdate(float, UpdateType, bool) override { Work(); }

 private:
  struct Look {
    explicit Look(const engine::Transform& t)
        : matrix(t.LocalToWorld()), rotation(t.Rotation()), scale(t.LossyScale()) {}
    bool Differs(const Look& before, TransformProperty property) const;
    glm::mat4 matrix;
    glm::quat rotation;
    glm::vec3 scale;
  };
  std::optional<Look> last_;
};

}  // namespace ElbrinExtra
