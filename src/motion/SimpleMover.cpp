#include "motion/SimpleMover.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "utility/runtime/TweenSpeedup.h"

using namespace engine;

namespace ElbrinExtra::Pathing {

DESCRIBE(SimpleMover::MoveParams) {
  type.Field<&MoveParams::label>("label");
  type.Field<&MoveParams::repeats>("repeats");
  type.Field<&MoveParams::repeatType>("repeatType");
  type.Field<&MoveParams::flip>("flip");
  type.Field<&MoveParams::offset>("offset");
}

DESCRIBE(SimpleMover) {
  type.Field<&SimpleMover::moveSpeed>("moveSpeed");
  type.Field<&SimpleMover::turnSpeed>("turnSpeed");
  type.Field<&SimpleMover::turnOverDistance>("turnOverDistance");
  type.Field<&SimpleMover::faceForward>("faceForward");
  type.Field<&SimpleMover::useLocalUp>("useLocalUp");
  type.Field<&SimpleMover::stopOnDisabled>("stopOnDisabled");
  type.Property<&SimpleMover::IsMoving>("IsMoving");
  type.Method<&SimpleMover::Stop>("Stop");
}

namespace {

/// In degrees, and exact also for the smallest: a mover must notice that it has turned all the way.
float AngleLeft(glm::vec3 from, glm::vec3 to) {
  return glm::degrees(std::atan2(glm::length(glm::cross(from, to)), glm::dot(from, to)));
}

/// From 0 up to `length`, starting again behind it.
float Wrap(float distance, float length) {
  return length > 0 ? distance - std::floor(distance / length) * length : 0;
}

}  // namespace

SimpleMover::MoveParams::Progress SimpleMover::MoveParams::CalculateDistance(float value,
                                                                             float length) const {
  Progress progress{offset + value, false};
  if (flip) progress.distance = length - progress.distance;
  if (repeats != 0) {
    if (repeatType == LoopType::BackAndForth) {
      const float there = Wrap(progress.distance, 2 * length);
      progress.isReversing = there >= length && length > 0;
      progress.distance = length - std::abs(there - length);
    } else {
      progress.distance = Wrap(progress.distance, length);
    }
  }
  progress.isReversing ^= flip;
  return progress;
}

SimpleMover::MoveParams::Progress SimpleMover::CalculateDistance(float value, float length,
                                                                 const MoveParams* moveParams) {
  return moveParams ? moveParams->CalculateDistance(value, length) : MoveParams::Progress{value, false};
}

// ---- state

std::vector<Tween> SimpleMover::ActiveTweens() const {
  std::vector<Tween> tweens;
  std::copy_if(moves_.begin(), moves_.end(), std::back_inserter(tweens), std::mem_fn(&Tween::IsAlive));
  return tweens;
}

bool SimpleMover::IsMoving() const {
  return std::any_of(moves_.begin(), moves_.end(),
                     [](const Tween& tween) { return tween.IsAlive() && !tween.IsComplete(); });
}

bool SimpleMover::IsRotating() const {
  return selfRotate_ && AngleLeft(Owner().Forward(), targetForward) >= 0.01f;
}

Tween SimpleMover::ActiveTween() const {
  const std::vector<Tween> tweens = ActiveTweens();
  return tweens.empty() ? Tween() : tweens.front();
}

// ---- moves

Tween SimpleMover::MoveTo(glm::vec3 point, const Params& moveParams) {
  return MoveBetween(Owner().Position(), point, moveParams);
}

Tween SimpleMover::MoveBetween(glm::vec3 p1, glm::vec3 p2, const Params& moveParams) {
  const float length = glm::distance(p1, p2);
  const glm::vec3 direction = length > 0 ? (p2 - p1) / length : glm::vec3(0);
  currentLength_ = length;
  const auto step = [=, this](const float& value) {
    const MoveParams::Progress progress = CalculateDistance(value, length, moveParams.get());
    const float ratio = length > 0 ? progress.distance / length : 0;
    Advance(glm::mix(p1, p2, Clamp01(ratio)), direction, progress, length, moveParams.get());
  };
  return SetupTweenCommon(TweenTo<float>([] { return 0.0f; }, step, length, length / moveSpeed), moveParams);
}

void SimpleMover::Advance(glm::vec3 pos, glm::vec3 forward, MoveParams::Progress progress, float length,
                          const MoveParams* moveParams) {
  SetPosition(pos);
  if (faceForward) SetTargetForward(progress.isReversing ? -forward : forward);
  currentDistance_ = progress.distance;
  currentDistanceRatio_ = length > 0 ? progress.distance / length : 0;
  if (moveParams) moveParams->onUpdate(currentDistanceRatio_);
}

Tween SimpleMover::SetupTweenCommon(Tween tween, const Params& moveParams) {
  if (isDestroyed_) tween.Stop();  // somebody wants to go on as the last moves end
  // Further rounds count on from the first; MoveParams fold them back into the way.
  tween.SetId(this)
      .SetTimeScale(TweenSpeedup::GetTweenSpeed(this))
      .Link(Owner())
      .Keep()
      .SetEase(Ease::Linear)
      .SetLoops(moveParams ? moveParams->repeats : 0, LoopType::Incremental);
  if (moveParams) {
    tween.OnStart([moveParams] { moveParams->onStart(); })
        .OnComplete([moveParams] { moveParams->onComplete(); })
        .OnStopped([moveParams] { moveParams->onKill(); });
  }
  moves_.push_back(tween);
  return tween;
}

void SimpleMover::SetPosition(glm::vec3 pos) {
  if (std::isfinite(pos.x)) Owner().SetPosition(pos);
}

void SimpleMover::SetTargetForward(glm::vec3 d) {
  if (std::isfinite(d.x) && d != glm::vec3(0)) targetForward = d;
}

void SimpleMover::ClearMove() {
  for (Tween& tween : std::exchange(moves_, {})) tween.Stop();
}

bool SimpleMover::PauseMove() {
  bool paused = false;
  for (Tween& tween : moves_) {
    if (!tween.IsPlaying()) continue;
    tween.Pause();
    paused = true;
  }
  return paused;
}

bool SimpleMover::ResumeMove() {
  bool resumed = false;
  for (Tween& tween : moves_) {
    if (!tween.IsAlive() || tween.IsPlaying() || tween.IsComplete()) continue;
    tween.Resume();
    resumed = true;
  }
  return resumed;
}

void SimpleMover::UpdateTargetLook(float dt) {
  if (dt == 0 || targetForward == glm::vec3(0)) return;
  float rate = turnSpeed;
  if (turnOverDistance > 0) {
    const glm::vec3 pos = Owner().Position();
    if (lastPosForTurn_ && *lastPosForTurn_ != pos) {
      rate *= turnOverDistance * glm::distance(pos, *lastPosForTurn_);
    }
    lastPosForTurn_ = pos;
  }
  const glm::vec3 from = Owner().Forward();
  if (Same(from, glm::normalize(targetForward))) return;
  const float part = Clamp01(rate * dt / AngleLeft(from, targetForward));
  Owner().SetRotation(LookRotation(Slerp(from, targetForward, part), useLocalUp ? Owner().Up() : kUp));
}

// ---- life

void SimpleMover::OnStart() { targetForward = Owner().Forward(); }

void SimpleMover::OnEnable() {
  // A move that somebody has begun before its first frame is one, too.
  if (stopOnDisabled || (!ResumeMove() && !IsMoving())) OnCustomResume();
}

void SimpleMover::OnFrame() {
  if (selfRotate_) UpdateTargetLook(Time().delta);
}

void SimpleMover::OnDisable() {
  if (stopOnDisabled) {
    Stop();
  } else {
    PauseMove();
  }
}

void SimpleMover::OnDestroy() {
  isDestroyed_ = true;
  ClearMove();
}

}  // namespace ElbrinExtra::Pathing
