/*
 * Describes a joint to Bullet as six rows, three that keep the pivots together and three that turn
 * body a towards the wanted rotation. getInfo2 writes the spring as a speed to reach, and
 * convertJoints then softens the same rows, so both must use the same step length and stiffness.
 */
#include "engine/physics/JointSolver.h"

namespace engine {

void SpringJoint::getInfo1(btConstraintInfo1* info) {
  info->m_numConstraintRows = kRows;
  info->nub = 0;
}

void SpringJoint::getInfo2(btConstraintInfo2* info) {
  const btTransform &a = m_rbA.getCenterOfMassTransform(), &b = m_rbB.getCenterOfMassTransform();
  const btVector3 armA = a.getBasis() * pivotInA_, armB = b.getBasis() * pivotInB_;
  const btVector3 gap = b.getOrigin() + armB - a.getOrigin() - armA;

  // The turn from the wanted rotation to the present one, in world axes; hence the minus in pull.
  btQuaternion missing = a.getRotation() * (b.getRotation() * wanted).inverse();
  if (missing.w() < 0) missing = -missing;  // the short way round
  const btVector3 turn(missing.x(), missing.y(), missing.z());
  const btScalar sine = turn.length();
  // A quaternion holds the sine of half the angle: for a quarter turn sine and w are both 0.707,
  // which gives 2 * 0.785 = 1.57 radians. Near zero the division is avoided, as the sine equals
  // its angle there.
  const btVector3 angles = sine > SIMD_EPSILON ? turn * (2 * btAtan2(sine, missing.w()) / sine) : turn * 2;
  // With step 0.02, spring 100 and damper 1 the stiffness is 3, so 0.1 radians are answered with
  // about 3.3 radians a second.
  const btScalar pull = -spring / Stiffness(1 / info->fps);

  for (int i = 0; i < 3; ++i) {
    btVector3 along(0, 0, 0);
    along[i] = 1;
    const btVector3 turnA = armA.cross(along), turnB = along.cross(armB);
    const int point = i * info->rowskip, angle = (i + 3) * info->rowskip;
    for (int k = 0; k < 3; ++k) {
      info->m_J1linearAxis[point + k] = along[k];
      info->m_J1angularAxis[point + k] = turnA[k];
      info->m_J2linearAxis[point + k] = -along[k];
      info->m_J2angularAxis[point + k] = turnB[k];
      info->m_J1angularAxis[angle + k] = along[k];
      info->m_J2angularAxis[angle + k] = -along[k];
    }
    info->m_constraintError[point] = info->fps * info->erp * gap[i];
    info->m_constraintError[angle] = pull * angles[i];
    // Limits are impulses, so the torque is multiplied by the step.
    info->m_lowerLimit[angle] = -maxTorque / info->fps;
    info->m_upperLimit[angle] = maxTorque / info->fps;
  }
}

void JointSolver::convertJoints(btTypedConstraint** joints, int count, const btContactSolverInfo& info) {
  // Must come first: it fills the rows that are changed below.
  btSequentialImpulseConstraintSolver::convertJoints(joints, count, info);
  for (int i = 0; i < count; ++i) {
    const btScalar softness = static_cast<SpringJoint*>(joints[i])->Softness(info.m_timeStep);
    for (int k = 3; k < SpringJoint::kRows; ++k) {
      // Finds the row by counting, which needs exactly kRows rows from each joint before it.
      btSolverConstraint& row = m_tmpSolverNonContactConstraintPool[i * SpringJoint::kRows + k];
      // With softness 2 and m_jacDiagABInv 0.5, firm is 0.5: both factors are halved, and m_cfm
      // becomes 0.5.
      const btScalar firm = 1 / (1 + softness * row.m_jacDiagABInv);
      row.m_cfm = 1 - firm;
      row.m_rhs *= firm;
      row.m_jacDiagABInv *= firm;
    }
  }
}

}  // namespace engine
