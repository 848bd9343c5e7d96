#pragma once
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"
#include "outdoor/OutdoorSub.h"

class AForestWorkerGroup;
class TreeSlot;
class WorkerCommon;
namespace Corvane::Idle {
class IParameter;
}

/// Somebody who looks for work among the trees, walks there, does it, and looks for more.
class AForestWorker : public OutdoorSub {
  DESCRIBED(AForestWorker, engine::Component)

 public:
  float restDistance = 8;  // how much farther from the trees than at work he waits when the game begins
  float goldHeight = 8;    // how high above his work the gold for it is shown
  float elbowRoom = 0;  // he stands no nearer to others and to other trees, or they would stand in each other

  WorkerCommon* Worker() const;  // on his object or below
  virtual AForestWorkerGroup* Group() const = 0;
  /// The place of his work; null while he has none.
  virtual TreeSlot* TargetSlot() const = 0;
  virtual void SetTargetSlot(TreeSlot* slot) = 0;
  /// The place where he would begin now, or null.
  TreeSlot* GetWorkableSlot() const;
  /// Without work he looks for some.
  void IntervalUpdate();
  /// He is there at once, and begins.
  void SnapTo(TreeSlot& slot);
  void RestNear(const TreeSlot& slot);
  /// Where he stands, or will stand when he arrives.
  glm::vec3 Stand() const;
  /// Leaves his work to others.
  void GiveUp();

  void OnEnable() override;
  void OnDisable() override;

 protected:
  /// From the place of his work to where he stands.
  virtual float WorkDistance() const = 0;
  /// What he does there. It ends with his work, or when he is called away from it.
  virtual engine::Routine Work() = 0;

  bool IsWorking() const { return work_.IsRunning(); }
  void Earn(SecuredDouble gold, glm::vec3 place);
  /// So far from the place, on the side from which he comes unless others stand there.
  void WalkTo(glm::vec3 place, float distance, engine::Callback<> onArrived);

 private:
  void StartWork();
  glm::vec3 FindStand(glm::vec3 place, float distance) const;
  bool HasRoomAt(glm::vec3 stand) const;
  bool IsAmongTrees(glm::vec3 stand, glm::vec3 place) const;
  void JumpTo(const TreeSlot& slot, float distance);
  void UpdateMoveSpeed(Corvane::Idle::IParameter& speed);

  mutable engine::Ref<WorkerCommon> worker_;
  glm::vec3 goal_{0};  // of his last walk
  engine::RoutineHandle work_;
};
