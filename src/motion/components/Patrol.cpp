/*
 * Alternates between a countdown at a stop and a walk to the next one, whose onComplete starts the
 * next countdown; OnFrame counts and picks the animation.
 */
#include "motion/components/Patrol.h"

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

using namespace engine;
using namespace ElbrinExtra::Pathing;

DESCRIBE(Patrol) {
  type.Field<&Patrol::stops>("stops");
  type.Field<&Patrol::rest>("rest");
  type.Field<&Patrol::looksAsStops>("looksAsStops");
}

void Patrol::OnStart() {
  mover_ = Owner().Get<NodeMover>();
  animator_ = Owner().GetInChildren<Animator>();
  animation_.Init(animator_, nullptr);
  if (!mover_ || stops.empty()) return SetEnabled(false);
  mover_->SetLastAt(stops[0].Get());
  Rest();
}

void Patrol::OnFrame() {
  if (restLeft_ > 0 && (restLeft_ -= Time().delta) <= 0) GoOn();
  if (!animator_) return;
  animation_.SetAnimation(mover_->IsMoving() && !mover_->ChainPaused() ? "walk" : "idle");
  animation_.Update();
}

void Patrol::Rest() {
  // Kept above 0, because OnFrame goes on only when a positive countdown runs out: with a rest of
  // 0 to 0 he would stay for ever.
  restLeft_ = std::max(Random::Shared().Range(rest.x, rest.y), 0.01f);
  if (looksAsStops) mover_->MatchTargetForward(stops[stop_]->Owner());
}

void Patrol::GoOn() {
  // With 3 stops, 2 is followed by 0.
  stop_ = (stop_ + 1) % stops.size();
  const auto params = std::make_shared<NodeMover::MoveParams>();
  params->onComplete = {this, [this] { Rest(); }};
  mover_->Stop();
  mover_->MoveNodes(mover_->LastAt(), stops[stop_].Get(), params);
}
