#pragma once
#include <btBulletDynamicsCommon.h>

namespace engine {

/// Holds two bodies together at a point, and turns them to each other with a spring.
class SpringJoint final : public btTypedConstraint {
 public:
  static constexpr int kRows = 6;  // three for the point, three for the turn

  SpringJoint(btRigidBody& a, btRigidBody& b, const btVector3& pivotInA, const btVector3& pivotInB)
      : btTypedConstraint(D6_CONSTRAINT_TYPE, a, b), pivotInA_(pivotInA), pivotInB_(pivotInB) {}

  btQuaternion wanted{0, 0, 0, 1};  // how a is to be turned, as b sees it
  btScalar spring = 0, damper = 0, maxTorque = 0;

  /// How easily the spring gives way in a step of that length, as an inverse mass.
  btScalar Softness(btScalar step) const { return 1 / (step * Stiffness(step)); }

  void getInfo1(btConstraintInfo1* info) override;
  void getInfo2(btConstraintInfo2* info) override;
  void setParam(int, btScalar, int) override {}
  btScalar getParam(int, int) const override { return 0; }

 private:
  btScalar Stiffness(btScalar step) const { return btMax(step * spring + damper, btScalar(1e-9)); }
  btVector3 pivotInA_, pivotInB_;
};

/// Solves springs together with all else. As mere forces they would shake light bodies, or be too weak to
/// hold heavy ones. Knows no joints but those above.
class JointSolver final : public btSequentialImpulseConstraintSolver {
 protected:
  void convertJoints(btTypedConstraint** joints, int count, const btContactSolverInfo& info) override;
};

}  // namespace engine
