#pragma once
#include <vector>

#include "engine/base/Bounds.h"
#include "engine/base/Ray.h"
#include "engine/object/Event.h"
#include "engine/physics/Solid.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

class Collider;

/// What a ray has met; all empty when it has met nothing.
struct RaycastHit {
  Ref<Collider> collider;
  glm::vec3 point{0}, normal{0};
  float distance = 0;
  glm::vec2 texCoord{0};  // of a mesh
};

/// The room that an object takes up. Rays and boxes meet it, and it notices others, when it or they move.
class Collider : public Component {
  DESCRIBED(Collider, engine::Component)
 public:
  /// A trigger hinders nobody: it only notices.
  bool isTrigger = false;

  // In a physics step, or when one of the two is switched off: at both of them, each with the other one.
  Event<Collider*> TriggerEntered, TriggerLeft;      // at least one of them is a trigger
  Event<Collider*> CollisionEntered, CollisionLeft;  // neither is

  virtual Bounds WorldBounds() const = 0;
  /// Whether the ray enters this one from outside, not farther than `most`.
  bool Raycast(const Ray& ray, RaycastHit& hit, float most) const;
  bool Meets(const Solid& solid) const;
  bool Meets(const Collider& other) const;
  /// From now on the two do not notice each other, or do so again.
  void SetIgnores(Collider& other, bool ignores);
  bool Ignores(const Collider& other) const;

  void OnEnable() override;
  void OnDisable() override;
  void OnMoved() override;

 protected:
  /// Fills point, normal, distance and texture coordinate of a hit that is not farther than `most`.
  virtual bool Hit(const Ray& ray, float most, RaycastHit& hit) const = 0;
  /// The pieces of which it consists, at least those that reach into `around`.
  virtual void Collect(const Bounds& around, std::vector<Solid>& solids) const = 0;
  template <class T> void Change(T& field, const T& value) {
    field = value;
    Reshaped();
  }

 private:
  friend class PhysicsWorld;
  void Reshaped();
  std::size_t place_ = 0;                    // in the world's list
  bool isNoted_ = false, hasMoved_ = false;  // since the world's last look, and since its last step
  std::vector<Collider*> touched_;
  const Collider* unheard_ = nullptr;  // one of them, of whose coming it is still to be told
  std::vector<Ref<Collider>> ignored_;
};

class BoxCollider final : public Collider {
  DESCRIBED(BoxCollider, engine::Collider)
 public:
  glm::vec3 Center() const { return center_; }
  void SetCenter(glm::vec3 center) { Change(center_, center); }
  glm::vec3 Size() const { return size_; }
  void SetSize(glm::vec3 size) { Change(size_, size); }
  Bounds WorldBounds() const override;

 protected:
  bool Hit(const Ray& ray, float most, RaycastHit& hit) const override;
  void Collect(const Bounds& around, std::vector<Solid>& solids) const override;

 private:
  glm::vec3 center_{0}, size_{1};
};

class SphereCollider final : public Collider {
  DESCRIBED(SphereCollider, engine::Collider)
 public:
  glm::vec3 Center() const { return center_; }
  void SetCenter(glm::vec3 center) { Change(center_, center); }
  float Radius() const { return radius_; }
  void SetRadius(float radius) { Change(radius_, radius); }
  Bounds WorldBounds() const override;

 protected:
  bool Hit(const Ray& ray, float most, RaycastHit& hit) const override;
  void Collect(const Bounds& around, std::vector<Solid>& solids) const override;

 private:
  glm::vec3 WorldCenter() const;
  float WorldRadius() const;  // a ball stays a ball: the largest scale counts
  glm::vec3 center_{0};
  float radius_ = 0.5f;
};

}  // namespace engine
