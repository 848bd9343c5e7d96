/*
 * Runs rigid bodies through the Bullet library and carries the results back to the scene objects.
 * Step rebuilds bodies and joints if they are stale, gathers the ground near moving bodies, takes
 * over what others have set, simulates in parts and writes poses and velocities back. Take
 * compares the objects with what Return noted last, which is how changes from outside are told
 * from the simulation's own. The library's objects hold raw pointers to one another, so joints go
 * before the bodies they link.
 */
#include "engine/physics/BodyWorld.h"

#include <algorithm>
#include <cmath>

#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/JointSolver.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

namespace engine {
namespace {

constexpr int kParts = 8;  // of each step: chains of bodies hold together the better the shorter they are
constexpr float kReach = 0.5f;  // so far around a body the ground is known
constexpr float kGravity = 9.81f;
constexpr float kThinnest = 0.02f;  // a quick body is stopped by what is at least so thick
constexpr float kSkin = 0.005f;     // around meshes, which otherwise have no depth

btVector3 To(glm::vec3 v) { return {v.x, v.y, v.z}; }
btQuaternion To(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
glm::vec3 From(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
glm::quat From(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

struct Pose {
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};

  static Pose Of(const SceneObject& object) { return {object.Position(), object.Rotation()}; }
  glm::mat4 Matrix() const {
    glm::mat4 matrix = glm::mat4_cast(rotation);
    matrix[3] = glm::vec4(position, 1);
    return matrix;
  }
  bool operator==(const Pose&) const = default;
};

int Depth(const SceneObject& object) { return object.Parent() ? Depth(*object.Parent()) + 1 : 0; }

/// The one whose shape a collider belongs to.
const Rigidbody* BodyOf(const Collider& collider) {
  // A disabled body is passed over. Where no enabled one is found the result is null, and the
  // collider counts as ground.
  for (const Rigidbody* body : collider.Owner().GetAllInParents<Rigidbody>()) {
    if (body->Enabled()) return body;
  }
  return nullptr;
}

}  // namespace

// The world keeps pointers to the members above it, so it has to be declared last: it is then
// built last and destroyed first.
struct BodyWorld::Library {
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  JointSolver solver;
  btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
};

/// What one or more colliders take up, seen from a pose.
struct BodyWorld::Shape {
  // The compound only points at its children, so `pieces` owns them. `meshes` owns the triangles,
  // which a btBvhTriangleMeshShape reads in place instead of copying.
  btCompoundShape whole;
  std::vector<std::unique_ptr<btCollisionShape>> pieces;
  std::vector<std::unique_ptr<btTriangleMesh>> meshes;
  std::vector<Ref<Collider>> colliders;

  /// What moves is taken as convex.
  void Add(const Collider& collider, const Pose& seenFrom, bool isMoved) {
    // A pose has no scale, so `place` still contains the scale of the collider's object. Points
    // that go through `at` are therefore scaled already, while sizes and radii need `scale`.
    const glm::mat4 place = glm::inverse(seenFrom.Matrix()) * collider.Owner().LocalToWorld();
    const glm::vec3 scale = glm::abs(collider.Owner().LossyScale());
    const glm::quat turn = glm::inverse(seenFrom.rotation) * collider.Owner().Rotation();
    const auto at = [&place](glm::vec3 point) { return glm::vec3(place * glm::vec4(point, 1)); };
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
      // A side of size 0 still gets half a thickness of 0.001, so that a flat box keeps some
      // volume.
      const glm::vec3 half = glm::max(glm::abs(box->Size()) * scale * 0.5f, 0.001f);
      auto piece = std::make_unique<btBoxShape>(To(half));
      // The library's default margin can be larger than a thin box, so it is lowered to suit the
      // smallest side.
      piece->setSafeMargin(To(half));
      Add(std::move(piece), btTransform(To(turn), To(at(box->Center()))));
    } else if (const auto* ball = dynamic_cast<const SphereCollider*>(&collider)) {
      // A ball cannot be stretched, so the largest axis decides: radius 0.5 under a scale of (1,
      // 3, 2) gives 1.5.
      const float radius = ball->Radius() * std::max({scale.x, scale.y, scale.z});
      Add(std::make_unique<btSphereShape>(radius),
          btTransform(btQuaternion::getIdentity(), To(at(ball->Center()))));
    } else if (const auto* mesh = dynamic_cast<const MeshCollider*>(&collider); mesh && mesh->SharedMesh()) {
      const MeshData& data = mesh->SharedMesh()->Data();
      if (isMoved) {
        auto hull = std::make_unique<btConvexHullShape>();
        // The `false` puts off the bounds, which are worked out once after the last corner.
        for (const glm::vec3& corner : data.positions) hull->addPoint(To(at(corner)), false);
        hull->setMargin(kSkin);
        hull->recalcLocalAabb();
        hull->optimizeConvexHull();
        if (!data.positions.empty()) Add(std::move(hull), btTransform::getIdentity());
      } else {
        auto triangles = std::make_unique<btTriangleMesh>();
        for (const std::vector<std::uint32_t>& corners : data.triangles) {
          // Adding 2 to i, rather than taking 2 from the size, keeps an empty list from wrapping
          // around; one or two corners left over at the end are dropped.
          for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
            triangles->addTriangle(To(at(data.positions[corners[i]])), To(at(data.positions[corners[i + 1]])),
                                   To(at(data.positions[corners[i + 2]])));
          }
        }
        // Without triangles there is no tree to build, so the collider adds nothing at all.
        if (triangles->getNumTriangles() == 0) return;
        auto surface = std::make_unique<btBvhTriangleMeshShape>(triangles.get(), true);
        surface->setMargin(kSkin);
        Add(std::move(surface), btTransform::getIdentity());
        meshes.push_back(std::move(triangles));
      }
    }
    colliders.emplace_back(const_cast<Collider*>(&collider));
  }

 private:
  void Add(std::unique_ptr<btCollisionShape> piece, const btTransform& place) {
    whole.addChildShape(place, piece.get());
    pieces.push_back(std::move(piece));
  }
};

/// A body as the library knows it. There its middle is its place.
struct BodyWorld::Moved {
  Rigidbody& source;
  btDynamicsWorld& world;
  Shape shape;
  glm::vec3 middle{0};  // seen from the object
  std::unique_ptr<btRigidBody> body;
  bool wasKinematic;
  Pose told, before;  // as the object stood when it was last seen, and in the step before
  glm::vec3 toldVelocity{0}, toldTurning{0};

  Moved(Rigidbody& rigidbody, btDynamicsWorld& in)
      : source(rigidbody), world(in), wasKinematic(rigidbody.isKinematic) {
    const SceneObject& object = source.Owner();
    told = before = Pose::Of(object);
    for (Collider* collider : object.GetAllInChildren<Collider>()) {
      if (BodyOf(*collider) == &source && collider->Enabled() && !collider->isTrigger)
        shape.Add(*collider, told, true);
    }
    if (!shape.pieces.empty()) {
      // The library takes a body's origin for its centre of mass. Here that is the centre of the
      // box around all pieces: from y = 0 to y = 2 the middle is at y = 1, and each piece moves
      // down by 1 to make up for it.
      btVector3 low, high;
      shape.whole.getAabb(btTransform::getIdentity(), low, high);
      middle = From((low + high) / 2);
      for (int i = 0; i < shape.whole.getNumChildShapes(); ++i) {
        btTransform place = shape.whole.getChildTransform(i);
        place.setOrigin(place.getOrigin() - To(middle));
        shape.whole.updateChildTransform(i, place, false);
      }
      shape.whole.recalculateLocalAabb();
    }
    // The comparison is exact, so a single piece that is turned or off the middle in the slightest
    // stays inside the compound.
    const bool isSimple =
        shape.pieces.size() == 1 && shape.whole.getChildTransform(0) == btTransform::getIdentity();
    btCollisionShape* form = &shape.whole;
    if (isSimple)
      form = shape.pieces[0].get();  // of these alone the library notices how far they come in a step
    body = std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(1, nullptr, form));
    // The near callback casts this pointer back to a Shape, so whatever enters this world as a
    // collision object must carry one.
    body->setUserPointer(&shape);
    body->setSleepingThresholds(0.1f, 0.6f);
    SetMass();
    if (source.isKinematic) {
      // The flags must be set before addRigidBody, which sorts the body among moving or static
      // ones by them. That is why a change of isKinematic needs a rebuild.
      body->setCollisionFlags(body->getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
      body->setActivationState(DISABLE_DEACTIVATION);
    }
    Place(told);
    body->setInterpolationWorldTransform(body->getWorldTransform());  // it did not come here from anywhere
    world.addRigidBody(body.get());
  }
  ~Moved() { world.removeRigidBody(body.get()); }

  /// A body without a shape turns like a ball of a metre.
  void SetMass() {
    // The library takes a mass of 0 as immovable, so a body that is not kinematic keeps at least
    // 1e-4.
    const btScalar mass = source.isKinematic ? 0 : std::max(source.mass, 1e-4f);
    // A solid ball has an inertia of 2/5 * mass * radius²; with a radius of 0.5 that is 0.1 *
    // mass.
    btVector3 inertia(0.1f, 0.1f, 0.1f);
    inertia *= mass;
    if (!shape.pieces.empty() && mass > 0) body->getCollisionShape()->calculateLocalInertia(mass, inertia);
    body->setMassProps(mass, inertia);
    body->updateInertiaTensor();
  }
  void Place(const Pose& pose) {
    // The middle goes to the library and the object's position stays here; Now() does the reverse,
    // and the two must be changed together.
    const btTransform place(To(pose.rotation), To(pose.position + pose.rotation * middle));
    body->setWorldTransform(place);
    // For a kinematic body the old interpolation transform has to stay: the library gets the
    // body's velocity from the way between it and the new place, and passes that on to what it
    // touches.
    if (!source.isKinematic) body->setInterpolationWorldTransform(place);
  }
  Pose Now() const {
    const btTransform& place = body->getWorldTransform();
    const glm::quat rotation = From(place.getRotation());
    return {From(place.getOrigin()) - rotation * middle, rotation};
  }
};

struct BodyWorld::Joint {
  const ConfigurableJoint& source;
  btDynamicsWorld& world;
  btRigidBody& body;
  SpringJoint joint;

  Joint(const ConfigurableJoint& from, btDynamicsWorld& in, btRigidBody& own, btRigidBody& other,
        const btVector3& pivot, const btVector3& otherPivot)
      : source(from), world(in), body(own), joint(own, other, pivot, otherPivot) {
    // With `true` the two linked bodies do not collide with each other.
    world.addConstraint(&joint, true);
  }
  ~Joint() { world.removeConstraint(&joint); }

  /// What others have told the joint since the last step.
  void Take() {
    const JointDrive& drive = source.slerpDrive;
    const btQuaternion wanted = To(source.WantedRotation());
    // A sleeping body would not follow a new target or spring, so a change of either wakes it. The
    // comparison needs the old values and so comes before they are overwritten.
    if (wanted != joint.wanted || drive.positionSpring != joint.spring) body.activate();
    joint.wanted = wanted;
    joint.spring = drive.positionSpring;
    joint.damper = drive.positionDamper;
    joint.maxTorque = drive.maximumForce;
  }
};

/// A collider that bodies meet and that physics does not move.
struct BodyWorld::Ground {
  btCollisionWorld& world;
  Shape shape;
  btCollisionObject object;
  // Where the collider stood when this was made. FindGround makes a new Ground as soon as the two
  // differ.
  glm::mat4 place;
  bool isNear = true;

  Ground(const Collider& collider, btCollisionWorld& in) : world(in), place(collider.Owner().LocalToWorld()) {
    const Pose pose = Pose::Of(collider.Owner());
    shape.Add(collider, pose, false);
    object.setCollisionShape(&shape.whole);
    object.setWorldTransform(btTransform(To(pose.rotation), To(pose.position)));
    object.setUserPointer(&shape);
    // Static things do not meet one another. Kinematic bodies are sorted among them too, so ground
    // pairs only with bodies that the simulation moves.
    world.addCollisionObject(&object, btBroadphaseProxy::StaticFilter,
                             btBroadphaseProxy::AllFilter ^ btBroadphaseProxy::StaticFilter);
  }
  ~Ground() { world.removeCollisionObject(&object); }
};

BodyWorld::BodyWorld(PhysicsWorld& colliders) : colliders_(colliders), library_(std::make_unique<Library>()) {
  library_->world.setGravity({0, -kGravity, 0});
  library_->world.getSolverInfo().m_numIterations = 20;
  library_->dispatcher.setNearCallback([](btBroadphasePair& pair, btCollisionDispatcher& dispatcher,
                                          const btDispatcherInfo& info) {
    const auto shape = [](btBroadphaseProxy* proxy) -> const Shape& {
      return *static_cast<Shape*>(static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserPointer());
    };
    // One pair of colliders that ignore each other is enough to let the two whole shapes pass
    // through each other. Colliders that have ended read as null and have no say.
    for (const Ref<Collider>& a : shape(pair.m_pProxy0).colliders) {
      for (const Ref<Collider>& b : shape(pair.m_pProxy1).colliders) {
        if (a && b && a->Ignores(*b)) return;
      }
    }
    btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
  });
}

BodyWorld::~BodyWorld() { Clear(); }

void BodyWorld::Clear() {
  joints_.clear();  // they know the bodies
  moved_.clear();
}

// A collider of a body makes the next Step build all bodies anew; one that serves as ground costs
// only its own Ground.
void BodyWorld::Changed(const Collider& collider) {
  isStale_ |= BodyOf(collider) != nullptr;
  const auto ground = ground_.find(Ref(const_cast<Collider*>(&collider)));
  if (ground != ground_.end()) ground->second->place = glm::mat4(0);  // made anew when it is met
}

void BodyWorld::Build() {
  isStale_ = false;
  Clear();
  std::vector<std::pair<int, Rigidbody*>> sorted;
  for (Rigidbody* body : bodies_) sorted.emplace_back(Depth(body->Owner()), body);
  // Bodies higher in the scene come first, and Return relies on this order. Among equal depths the
  // order of bodies_ is kept.
  std::stable_sort(sorted.begin(), sorted.end(),
                   [](const auto& a, const auto& b) { return a.first < b.first; });
  for (const auto& [depth, body] : sorted) moved_.push_back(std::make_unique<Moved>(*body, library_->world));

  // Joints need a loop of their own, since the connected body may come later in moved_ than the
  // one that has the joint.
  for (const auto& moved : moved_) {
    for (ConfigurableJoint* joint : moved->source.Owner().GetAll<ConfigurableJoint>()) {
      if (!joint->IsActiveAndEnabled()) continue;
      // Without a connected body the joint hangs on the library's fixed body, and with otherMiddle
      // at 0 connectedAnchor_ is then a point in the world.
      btRigidBody* other = &btTypedConstraint::getFixedBody();
      glm::vec3 otherMiddle(0);
      if (const Rigidbody* connected = joint->ConnectedBody()) {
        const auto found = std::find_if(moved_.begin(), moved_.end(),
                                        [connected](const auto& one) { return &one->source == connected; });
        if (found == moved_.end()) continue;  // it is switched off
        other = (*found)->body.get();
        otherMiddle = (*found)->middle;
      }
      // Pivots count from the middle, not from the object: an anchor at y = 1 under a scale of 2,
      // with the middle at y = 0.5, gives 1.5.
      const glm::vec3 pivot = joint->anchor * joint->Owner().LossyScale() - moved->middle;
      joints_.push_back(std::make_unique<Joint>(*joint, library_->world, *moved->body, *other, To(pivot),
                                                To(joint->connectedAnchor_ - otherMiddle)));
    }
  }
}

/// Bodies wake when the ground under them has changed.
void BodyWorld::FindGround() {
  bool hasChanged = false;
  // Ground is marked as far first; what a moving body meets below is marked near again, and the
  // rest is erased.
  for (const auto& entry : ground_) entry.second->isNear = false;
  for (const auto& moved : moved_) {
    if (moved->source.isKinematic) continue;
    btVector3 low, high;
    moved->body->getAabb(low, high);
    Bounds around = Bounds::Between(From(low), From(high));
    // The reach counts on both sides, hence the 2. At 10 metres a second and a step of 0.02
    // seconds, the size grows by 2 * (0.5 + 0.2) = 1.4.
    around.size += 2 * (kReach + glm::length(moved->source.velocity) * Time().physicsStep);
    colliders_.ForEach([&around](const Bounds& bounds) { return bounds.Meets(around); },
                       [&](Collider& collider) {
                         if (collider.isTrigger || BodyOf(collider)) return;
                         std::unique_ptr<Ground>& ground = ground_[&collider];
                         if (ground && ground->place == collider.Owner().LocalToWorld()) {
                           ground->isNear = true;
                           return;
                         }
                         // The old one has to leave the world before the new one enters; the
                         // assignment alone would have both in it for a moment.
                         ground.reset();
                         ground = std::make_unique<Ground>(collider, library_->world);
                         hasChanged = true;
                       });
  }
  hasChanged |= std::erase_if(ground_, [](const auto& entry) { return !entry.second->isNear; }) > 0;
  if (!hasChanged) return;
  // A sleeping body would otherwise hang in the air after its ground has gone. All are woken, not
  // only those nearby.
  for (const auto& moved : moved_) moved->body->activate();
}

/// What others have told the body since the last step.
void BodyWorld::Take(Moved& moved) {
  Rigidbody& source = moved.source;
  btRigidBody& body = *moved.body;
  moved.SetMass();
  // The library's damping is the share of speed lost in a second, drag is a rate of decay. A drag
  // of 1 becomes about 0.63, which leaves 37 % after a second.
  body.setDamping(1 - std::exp(-source.drag), 1 - std::exp(-source.angularDrag));
  body.setGravity(source.useGravity ? btVector3(0, -kGravity, 0) : btVector3(0, 0, 0));
  const auto factor = [&source](int x, int y, int z) {
    const auto isFree = [&source](int axis) { return source.constraints & axis ? 0.0f : 1.0f; };
    return btVector3(isFree(x), isFree(y), isFree(z));
  };
  body.setLinearFactor(
      factor(Rigidbody::FreezePositionX, Rigidbody::FreezePositionY, Rigidbody::FreezePositionZ));
  body.setAngularFactor(
      factor(Rigidbody::FreezeRotationX, Rigidbody::FreezeRotationY, Rigidbody::FreezeRotationZ));
  const bool isQuick = source.collisionDetectionMode == CollisionDetectionMode::Continuous;
  // A threshold of 0 turns the sweep off. Otherwise it starts once a body moves further than this
  // in one part of a step.
  body.setCcdMotionThreshold(isQuick ? kThinnest : 0);
  body.setCcdSweptSphereRadius(kThinnest);

  const Pose now = Pose::Of(source.Owner());
  // For a kinematic body Step goes from `before` to `told`. An object that has not moved has both
  // alike and so stands still.
  moved.before = moved.told;
  if (now != moved.told) {
    moved.told = now;
    // Other bodies jump to the new place at once, while a kinematic one is led there by Step.
    if (!source.isKinematic) moved.Place(now);
    body.activate();
  }
  // Only a velocity that differs from what Return wrote is handed over. Doing it each time would
  // wake the body again and again, and it would never come to rest.
  if (source.velocity != moved.toldVelocity || source.angularVelocity != moved.toldTurning) {
    body.setLinearVelocity(To(source.velocity));
    body.setAngularVelocity(To(source.angularVelocity));
    body.activate();
  }
  // The exchange empties the list, so a push acts once. One without a position goes through the
  // middle and does not turn the body.
  for (const Rigidbody::Push& push : std::exchange(source.pushes_, {})) {
    const btVector3 arm =
        push.position ? To(*push.position) - body.getCenterOfMassPosition() : btVector3(0, 0, 0);
    body.applyImpulse(To(push.impulse), arm);
    body.activate();
  }
}

/// Moves the objects. Those above others take them along, so they come first, and all are looked at again
/// only afterwards.
void BodyWorld::Return() {
  for (const auto& moved : moved_) {
    Rigidbody& source = moved->source;
    source.velocity = moved->toldVelocity = From(moved->body->getLinearVelocity());
    source.angularVelocity = moved->toldTurning = From(moved->body->getAngularVelocity());
    if (source.isKinematic) continue;
    const Pose now = moved->Now();
    // A sleeping body is written back as well when its object is no longer where it was seen, for
    // instance because an object above it was moved earlier in this loop.
    if (moved->body->isActive() || Pose::Of(source.Owner()) != moved->told) {
      source.Owner().SetPose(now.position, now.rotation);
    }
  }
  for (const auto& moved : moved_) moved->told = Pose::Of(moved->source.Owner());
}

void BodyWorld::Step() {
  isStale_ |= std::any_of(moved_.begin(), moved_.end(),
                          [](const auto& moved) { return moved->wasKinematic != moved->source.isKinematic; });
  if (isStale_) Build();
  FindGround();
  for (const auto& moved : moved_) Take(*moved);
  for (const auto& joint : joints_) joint->Take();
  for (int part = 1; part <= kParts; ++part) {
    // Runs from 1/8 to 1, so the last part ends exactly at the pose told.
    const float passed = static_cast<float>(part) / kParts;
    for (const auto& moved : moved_) {
      if (!moved->source.isKinematic) continue;
      moved->Place({glm::mix(moved->before.position, moved->told.position, passed),
                    glm::slerp(moved->before.rotation, moved->told.rotation, passed)});
    }
    // With 0 substeps the library takes the given time as one single step and keeps no clock of
    // its own. A step of 0.02 seconds makes eight of 0.0025.
    library_->world.stepSimulation(Time().physicsStep / kParts, 0);
  }
  Return();
}

}  // namespace engine
