#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/tween/Tween.h"

namespace ElbrinExtra::Pathing {

/// Moves its object along straight lines, and turns it towards where it goes. A new move does not end the
/// ones before it: whoever wants that calls Stop first. Finished moves are kept until then.
class SimpleMover : public engine::Component {
  DESCRIBED(SimpleMover, engine::Component)

 public:
  /// What a caller wants of a move. It may be used for several, and changed while they run.
  struct MoveParams {
    DESCRIBED(MoveParams)

    std::string label;
    std::int32_t repeats = 0;  // how often it goes the way; below 0 without end, 0 once
    engine::LoopType repeatType = engine::LoopType::Restart;  // or BackAndForth
    bool flip = false;                                        // from the end to the start
    float offset = 0;                                         // so far from the start it begins
    engine::Callback<> onStart, onComplete, onKill;           // onKill: whenever the move is thrown away
    engine::Callback<float> onUpdate;                         // gets the part of the way that is done

    virtual ~MoveParams() = default;

    struct Progress {
      float distance;
      bool isReversing;
    };
    /// Where on a way of this length the mover is after so much driving.
    virtual Progress CalculateDistance(float value, float length) const;
  };
  using Params = std::shared_ptr<MoveParams>;  // may be none

  float moveSpeed = 5;          // in units per second
  float turnSpeed = 270;        // in degrees per second
  float turnOverDistance = -1;  // above 0, it turns by this much of its turn speed per unit that it moves
  bool faceForward = true;
  bool useLocalUp = false;
  bool stopOnDisabled = false;  // in place of a pause
  glm::vec3 targetForward{0};   // where it turns to; at first where it looks

  // Of the current move: how far it is on its way, which part of the way that is, and how long the way is.
  float CurrentDistance() const { return currentDistance_; }
  void SetCurrentDistance(float distance) { currentDistance_ = distance; }
  float CurrentDistanceRatio() const { return currentDistanceRatio_; }
  void SetCurrentDistanceRatio(float ratio) { currentDistanceRatio_ = ratio; }
  float CurrentLength() const { return currentLength_; }
  void SetCurrentLength(float length) { currentLength_ = length; }
  bool SelfRotate() const { return selfRotate_; }

  bool IsMoving() const;  // also while its move is paused
  bool IsRotating() const;
  /// With those that have ended, until they are thrown away.
  std::vector<engine::Tween> ActiveTweens() const;
  /// One that is gone when there is none.
  engine::Tween ActiveTween() const;
  auto WaitUntilDoneMoving() const {
    return engine::Until([mover = engine::Ref(this)] { return !mover || !mover->IsMoving(); });
  }
  auto WaitUntilDoneRotating() const {
    return engine::Until([mover = engine::Ref(this)] { return !mover || !mover->IsRotating(); });
  }

  engine::Tween MoveTo(glm::vec3 point, const Params& moveParams = {});
  engine::Tween MoveBetween(glm::vec3 p1, glm::vec3 p2, const Params& moveParams = {});
  static MoveParams::Progress CalculateDistance(float value, float length, const MoveParams* moveParams);

  // These two ignore what is not a number or has no length.
  virtual void SetPosition(glm::vec3 pos);
  virtual void SetTargetForward(glm::vec3 d);
  virtual void MatchTargetForward(const engine::Transform& t) { SetTargetForward(t.Forward()); }
  virtual void SetSelfRotate(bool on) { selfRotate_ = on; }

  virtual void Stop() { ClearMove(); }
  virtual void ClearMove();
  virtual bool PauseMove();   // whether there was something to pause
  virtual bool ResumeMove();  // or to resume
  /// Turns for so many seconds.
  virtual void UpdateTargetLook(float dt);

  void OnStart() override;
  void OnEnable() override;
  void OnFrame() override;
  void OnDisable() override;
  void OnDestroy() override;

 protected:
  /// It was enabled, and no move of its own goes on.
  virtual void OnCustomResume() {}
  /// What all its moves have in common.
  virtual engine::Tween SetupTweenCommon(engine::Tween tween, const Params& moveParams);
  /// One step on a way of this length: to this place, looking there.
  void Advance(glm::vec3 pos, glm::vec3 forward, MoveParams::Progress progress, float length,
               const MoveParams* moveParams);

 private:
  float currentDistance_ = 0, currentDistanceRatio_ = 0, currentLength_ = 0;
  std::vector<engine::Tween> moves_;  // some may be gone
  bool selfRotate_ = true, isDestroyed_ = false;
  std::optional<glm::vec3> lastPosForTurn_;
};

}  // namespace ElbrinExtra::Pathing
