#include "motion/actions/APathAction.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "motion/paths/SimplePath.h"

using namespace engine;

namespace ElbrinExtra::ActionSequence {

DESCRIBE(APathAction) { type.Field<&APathAction::path>("path"); }

void APathAction::DoBegin() {
  for (const Ref<Mover>& mover : Movers()) {
    if (mover) {
      mover->Stop();
      Send(*mover);
    } else {
      LogError("No mover", this);
      Finish();
    }
  }
}

float APathAction::Approach(Mover& mover, std::function<void(Mover&, float)> arrived) {
  float distance = 0;
  Tween way = mover.MoveToPath(*path, distance);
  const engine::Callback<> next(this, [moved = Ref(&mover), distance, arrived] {
    if (moved) arrived(*moved, distance);
  });
  way.OnComplete([next] { next(); });
  return distance;
}

std::shared_ptr<APathAction::PathMoveParams> APathAction::LastMove() {
  auto params = std::make_shared<PathMoveParams>();
  params->onComplete = engine::Callback<>(this, [this] { Finish(); });
  return params;
}

void APathAction::ForMovers(void (*act)(Mover&)) const {
  for (const Ref<Mover>& mover : Movers()) {
    if (mover) act(*mover);
  }
}

void APathAction::TryPause() {
  ForMovers([](Mover& mover) { mover.PauseMove(); });
}
void APathAction::TryResume() {
  ForMovers([](Mover& mover) {
    if (mover.IsActiveAndEnabled()) mover.ResumeMove();  // others do it themselves once they are
  });
}
void APathAction::DoStop() {
  ForMovers([](Mover& mover) { mover.Stop(); });
}

}  // namespace ElbrinExtra::ActionSequence
