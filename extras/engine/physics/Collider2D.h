#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/Bounds.h"
#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

/// The room that something takes up in the plane of x and y. Those of other objects notice it.
class Collider2D : public Component {
  DESCRIBED(Collider2D, engine::Component)
 public:
  /// A trigger hinders nobody: it only notices.
  bool isTrigger = false;

  // In a physics step, or when one of the two is switched off: at both of them, each with the other one.
  Event<Collider2D*> TriggerEntered, TriggerLeft;      // at least one of them is a trigger
  Event<Collider2D*> CollisionEntered, CollisionLeft;  // neither is

  virtual Bounds WorldBounds() const = 0;
  /// Its corners, all around. It bulges nowhere inwards.
  virtual std::vector<glm::vec2> Outline() const = 0;

  void OnEnable() override;
  void OnDisable() override;
};

struct ContactPoint2D {
  DESCRIBED(ContactPoint2D)
  glm::vec2 point{0};
  glm::vec2 normal{0};  // away from the other collider
};

/// How a flat collider meets another one.
struct Collision2D {
  DESCRIBED(Collision2D)
  Ref<Collider2D> collider;  // the other one
  std::vector<ContactPoint2D> contacts;

  /// As they stand now: the corners of the room that they share, or no contacts.
  static Collision2D Of(const Collider2D& own, Collider2D& other);
  operator Value() const;  // NOLINT
};

}  // namespace engine
