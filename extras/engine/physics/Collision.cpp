/*
 * Asks the Bullet library at which points two colliders touch right now. Collision::Of turns each
 * collider into a placed shape and runs a single pair test, whose callback writes the points into
 * the result; if they do not touch, the result names the other collider and has no contacts.
 */
#include "engine/physics/Collision.h"

#include "engine/object/Static.h"
#include "engine/physics/BodyShape.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(ContactPoint) {
  type.Field<&ContactPoint::point>("point");
  type.Field<&ContactPoint::normal>("normal");
}
DESCRIBE(Collision) {
  type.Field<&Collision::collider>("collider");
  type.Field<&Collision::contacts>("contacts");
}

Collision::operator Value() const {
  Value value;
  detail::kAccess<Collision>.Read(this, value);
  return value;
}

namespace {

/// A world in which nothing stands, to ask about two shapes.
struct ContactTest {
  // The dispatcher and the world keep pointers to the members above them, so the order of
  // declaration matters.
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btCollisionWorld world{&dispatcher, &broadphase, &configuration};
};

/// A collider as the library knows it.
struct Placed {
  BodyShape shape;
  btCollisionObject object;

  Placed(const Collider& collider, bool isConvex) {
    const Pose pose = Pose::Of(collider.Owner());
    shape.Add(collider, pose, isConvex);
    // The object keeps only a pointer to the shape beside it, so a Placed must not be copied or
    // moved.
    object.setCollisionShape(&shape.Simplest());
    object.setWorldTransform(btTransform(To(pose.rotation), To(pose.position)));
  }
};

struct Contacts : btCollisionWorld::ContactResultCallback {
  Contacts(const btCollisionObject& own, std::vector<ContactPoint>& found) : own(own), found(found) {
    m_closestDistanceThreshold = 0.001f;  // touching is enough
  }
  btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int,
                           const btCollisionObjectWrapper*, int, int) override {
    // The library may hand over the pair in either order. Its normal points from B to A: away from
    // the other collider if own is A, otherwise it is turned round.
    const bool isFirst = a->getCollisionObject() == &own;
    const glm::vec3 normal = From(point.m_normalWorldOnB);
    found.push_back({From(isFirst ? point.getPositionWorldOnA() : point.getPositionWorldOnB()),
                     isFirst ? normal : -normal});
    return 0;
  }
  const btCollisionObject& own;
  std::vector<ContactPoint>& found;
};

}  // namespace

Collision Collision::Of(const Collider& own, Collider& other) {
  Collision collision{&other, {}};
  Placed one(own, true), two(other, false);  // the library compares no two open meshes
  Contacts contacts(one.object, collision.contacts);
  Static<ContactTest>().world.contactPairTest(&one.object, &two.object, contacts);
  return collision;
}

}  // namespace engine
