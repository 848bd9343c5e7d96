#include "engine/physics/BodyWorld.h"

#include <algorithm>
#include <cmath>

#include "engine/physics/BodyShape.h"
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/JointSolver.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

namespace engine {
namespace {

constexpr int kParts = 8;  // of each step: chains of bodies hold together the better the shorter they are
constexpr float kReach = 0.5f;  // so far around a body the ground is known
constexpr float kGravity = 9.81f;
constexpr float kThinnest = 0.02f;  // a quick body is stopped by what is at least so thick

int Depth(const SceneObject& object) { return object.Parent() ? Depth(*object.Parent()) + 1 : 0; }

/// The one whose shape a collider belongs to.
const Rigidbody* BodyOf(const Collider& collider) {
  for (const Rigidbody* body : collider.Owner().GetAllInParents<Rigidbody>()) {
    if (body->Enabled()) return body;
  }
  return nullptr;
}

}  // namespace

struct BodyWorld::Library {
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  JointSolver solver;
  btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
};

/// A body as the library knows it. There its middle is its place.
struct BodyWorld::Moved {
  Rigidbody& source;
  btDynamicsWorld& world;
  BodyShape shape;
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
    middle = shape.Center();
    body = std::make_unique<btRigidBody>(
        btRigidBody::btRigidBodyConstructionInfo(1, nullptr, &shape.Simplest()));
    body->setUserPointer(&shape);
    body->setSleepingThresholds(0.1f, 0.6f);
    SetMass();
    if (source.isKinematic) {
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
    const btScalar mass = source.isKinematic ? 0 : std::max(source.mass, 1e-4f);
    btVector3 inertia(0.1f, 0.1f, 0.1f);
    inertia *= mass;
    if (!shape.IsEmpty() && mass > 0) body->getCollisionShape()->calculateLocalInertia(mass, inertia);
    body->setMassProps(mass, inertia);
    body->updateInertiaTensor();
  }
  void SetUp() {
    SetMass();
    body->setDamping(1 - std::exp(-source.drag), 1 - std::exp(-source.angularDrag));
    body->setGravity(source.useGravity ? btVector3(0, -kGravity, 0) : btVector3(0, 0, 0));
    const auto factor = [this](int x, int y, int z) {
      const auto isFree = [this](int axis) { return source.constraints & axis ? 0.0f : 1.0f; };
      return btVector3(isFree(x), isFree(y), isFree(z));
    };
    body->setLinearFactor(
        factor(Rigidbody::FreezePositionX, Rigidbody::FreezePositionY, Rigidbody::FreezePositionZ));
    body->setAngularFactor(
        factor(Rigidbody::FreezeRotationX, Rigidbody::FreezeRotationY, Rigidbody::FreezeRotationZ));
    const bool isQuick = source.collisionDetectionMode == CollisionDetectionMode::Continuous;
    body->setCcdMotionThreshold(isQuick ? kThinnest : 0);
    body->setCcdSweptSphereRadius(kThinnest);
  }
  void Place(const Pose& pose) {
    const btTransform place(To(pose.rotation), To(pose.position + pose.rotation * middle));
    body->setWorldTransform(place);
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
    world.addConstraint(&joint, true);
  }
  ~Joint() { world.removeConstraint(&joint); }

  /// What others have told the joint since the last step.
  void Take() {
    const JointDrive& drive = source.slerpDrive;
    const btQuaternion wanted = To(source.WantedRotation());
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
  BodyShape shape;
  btCollisionObject object;
  glm::mat4 place;
  bool isNear = true;

  Ground(const Collider& collider, btCollisionWorld& in) : world(in), place(collider.Owner().LocalToWorld()) {
    const Pose pose = Pose::Of(collider.Owner());
    shape.Add(collider, pose, false);
    object.setCollisionShape(&shape.Simplest());
    object.setWorldTransform(btTransform(To(pose.rotation), To(pose.position)));
    object.setUserPointer(&shape);
    world.addCollisionObject(&object, btBroadphaseProxy::StaticFilter,
                             btBroadphaseProxy::AllFilter ^ btBroadphaseProxy::StaticFilter);
  }
  ~Ground() { world.removeCollisionObject(&object); }
};

BodyWorld::BodyWorld(PhysicsWorld& colliders) : colliders_(colliders), library_(std::make_unique<Library>()) {
  library_->world.setGravity({0, -kGravity, 0});
  btContactSolverInfo& solving = library_->world.getSolverInfo();
  solving.m_numIterations = 20;
  solving.m_erp = 0.5f;  // what a blow has torn apart joins again in a few parts of a step
  solving.m_splitImpulsePenetrationThreshold = 0;  // bodies are moved out of each other without a push
  library_->dispatcher.setNearCallback(
      [](btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info) {
        const auto shape = [](btBroadphaseProxy* proxy) -> const BodyShape& {
          return *static_cast<BodyShape*>(
              static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserPointer());
        };
        if (!shape(pair.m_pProxy0).Ignores(shape(pair.m_pProxy1)))
          btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
      });
}

BodyWorld::~BodyWorld() { Clear(); }

void BodyWorld::Clear() {
  joints_.clear();  // they know the bodies
  moved_.clear();
}

void BodyWorld::Enter(Rigidbody& body) {
  bodies_.push_back(&body);
  Changed();
}
void BodyWorld::Leave(Rigidbody& body) {
  std::erase(bodies_, &body);
  Changed();
}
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
  std::stable_sort(sorted.begin(), sorted.end(),
                   [](const auto& a, const auto& b) { return a.first < b.first; });
  for (const auto& [depth, body] : sorted) moved_.push_back(std::make_unique<Moved>(*body, library_->world));

  for (const auto& moved : moved_) {
    for (const ConfigurableJoint* joint : moved->source.Owner().GetAll<ConfigurableJoint>()) {
      if (joint->IsActiveAndEnabled()) Join(*moved, *joint);
    }
  }
}

void BodyWorld::Join(const Moved& moved, const ConfigurableJoint& joint) {
  btRigidBody* other = &btTypedConstraint::getFixedBody();
  glm::vec3 otherMiddle(0);
  if (const Rigidbody* connected = joint.ConnectedBody()) {
    const auto found = std::find_if(moved_.begin(), moved_.end(),
                                    [connected](const auto& one) { return &one->source == connected; });
    if (found == moved_.end()) return;  // it is switched off
    other = (*found)->body.get();
    otherMiddle = (*found)->middle;
  }
  const glm::vec3 pivot = joint.anchor * joint.Owner().LossyScale() - moved.middle;
  joints_.push_back(std::make_unique<Joint>(joint, library_->world, *moved.body, *other, To(pivot),
                                            To(joint.connectedAnchor_ - otherMiddle)));
}

/// Bodies wake when the ground under them has changed.
void BodyWorld::FindGround() {
  bool hasChanged = false;
  for (const auto& entry : ground_) entry.second->isNear = false;
  for (const auto& moved : moved_) {
    if (moved->source.isKinematic) continue;
    btVector3 low, high;
    moved->body->getAabb(low, high);
    Bounds around = Bounds::Between(From(low), From(high));
    around.size += 2 * (kReach + glm::length(moved->source.velocity) * Time().physicsStep);
    colliders_.ForEach([&around](const Bounds& bounds) { return bounds.Meets(around); },
                       [&](Collider& collider) {
                         if (collider.isTrigger || BodyOf(collider)) return;
                         std::unique_ptr<Ground>& ground = ground_[&collider];
                         if (ground && ground->place == collider.Owner().LocalToWorld()) {
                           ground->isNear = true;
                           return;
                         }
                         ground.reset();
                         ground = std::make_unique<Ground>(collider, library_->world);
                         hasChanged = true;
                       });
  }
  hasChanged |= std::erase_if(ground_, [](const auto& entry) { return !entry.second->isNear; }) > 0;
  if (!hasChanged) return;
  for (const auto& moved : moved_) moved->body->activate();
}

/// What others have told the body since the last step.
void BodyWorld::Take(Moved& moved) {
  Rigidbody& source = moved.source;
  btRigidBody& body = *moved.body;
  moved.SetUp();
  const Pose now = Pose::Of(source.Owner());
  moved.before = moved.told;
  if (now != moved.told) {
    moved.told = now;
    if (!source.isKinematic) moved.Place(now);
    body.activate();
  }
  if (source.velocity != moved.toldVelocity || source.angularVelocity != moved.toldTurning) {
    body.setLinearVelocity(To(source.velocity));
    body.setAngularVelocity(To(source.angularVelocity));
    body.activate();
  }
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
    if (moved->body->isActive() || Pose::Of(source.Owner()) != moved->told) {
      source.Owner().SetPose(now.position, now.rotation);
    }
  }
  for (const auto& moved : moved_) moved->told = Pose::Of(moved->source.Owner());
}

void BodyWorld::Step() {
  const auto isOther = [](const auto& moved) { return moved->wasKinematic != moved->source.isKinematic; };
  if (isStale_ || std::any_of(moved_.begin(), moved_.end(), isOther)) Build();
  FindGround();
  for (const auto& moved : moved_) Take(*moved);
  for (const auto& joint : joints_) joint->Take();
  for (int part = 1; part <= kParts; ++part) {
    const float passed = static_cast<float>(part) / kParts;
    for (const auto& moved : moved_) {
      if (!moved->source.isKinematic) continue;
      moved->Place({glm::mix(moved->before.position, moved->told.position, passed),
                    glm::slerp(moved->before.rotation, moved->told.rotation, passed)});
    }
    library_->world.stepSimulation(Time().physicsStep / kParts, 0);
  }
  Return();
}

}  // namespace engine
