#include "app/world/AutoSaver.h"

#include <algorithm>

#include "app/world/LifecycleHelper.h"
#include "app/world/Universe.h"
#include "engine/platform/SaveFolder.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

DESCRIBE(AutoSaver) {}

namespace {
constexpr double kInterval = 60, kAfterPurchase = 5, kAfterFailure = 10;
}

void AutoSaver::SaveWithin(double seconds) { due_ = std::min(due_, engine::Time().realNow + seconds); }

void AutoSaver::OnPurchase() {
  if (AutoSaver* saver = Current()) saver->SaveWithin(kAfterPurchase);
}

void AutoSaver::OnFrame() {
  const auto* universe = Corvane::Idle::Universe::Instance();
  engine::SaveFolder& folder = engine::SaveFolder::Current();
  if (!universe || !universe->Current() || LifecycleHelper::IsSavingBlocked() || folder.IsWriting()) return;
  if (!folder.Failure().empty()) SaveWithin(kAfterFailure);
  if (engine::Time().realNow < due_) return;
  LifecycleHelper::SaveInBackground();
  due_ = engine::Time().realNow + kInterval;
}
