#include "factory/machines/WorkerAvatarRnd.h"

#include "engine/content/Instantiate.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "motion/components/WorkerAvatar.h"
#include "utility/core/RandomPicks.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(WorkerAvatarRnd::Entry) {
  type.Field<&Entry::avatar>("avatar");
  type.Field<&Entry::avatarSelector>("avatarSelector");
  type.Field<&Entry::weight>("weight");
}
DESCRIBE(WorkerAvatarRnd) {
  type.Field<&WorkerAvatarRnd::list>("list");
  type.Field<&WorkerAvatarRnd::rndOnAwake>("rndOnAwake");
  type.Field<&WorkerAvatarRnd::rndOnEnable>("rndOnEnable");
}

namespace {

/// Dice of their own: who somebody is changes nothing that happens to others.
struct LookDice : engine::Random {};

}  // namespace

void WorkerAvatarRnd::OnWake() {
  if (rndOnAwake) Randomize();
}
void WorkerAvatarRnd::OnEnable() {
  if (rndOnEnable) Randomize();
}

void WorkerAvatarRnd::Randomize() {
  std::vector<std::pair<const Entry*, float>> weighted;
  for (const Entry& entry : list) weighted.emplace_back(&entry, entry.weight);
  const Entry* drawn = ElbrinExtra::BasicGenerator::GetWeightedRandom(weighted, engine::Static<LookDice>());
  const auto* original =
      drawn ? AssetSelector::UseValue<engine::SceneObject>(drawn->avatarSelector, nullptr) : nullptr;
  if (!original) return;
  for (WorkerAvatar* avatar : Owner().GetAllInChildren<WorkerAvatar>(true)) {
    if (avatar->IsAlive() && &avatar->Owner() != &Owner()) engine::Destroy(&avatar->Owner());
  }
  ResetToIdentity(*engine::Instantiate(*original, &Owner()), /*withScale=*/true);
}
