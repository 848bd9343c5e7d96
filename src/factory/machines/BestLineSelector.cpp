#include "factory/machines/BestLineSelector.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/IStorage.h"
#include "factory/machines/MachineGroup.h"
#include "factory/machines/MachineGroupData.h"
#include "model/idle/MachineParameters.h"

DESCRIBE(BestLineSelector) {}

namespace {

/// Gold for a log; nothing where no line begins.
SecuredDouble GainAt(const IStorage& entry) {
  const auto* place = dynamic_cast<const engine::Component*>(&entry);
  const auto* line = place ? place->Owner().GetInParents<MachineChain>() : nullptr;
  return line && line->Data() ? line->Data()->Parameters()->Get("GainPerLog")->Value() : SecuredDouble();
}

}  // namespace

IStorage* BestLineSelector::Select(const std::vector<IStorage*>& storages, const SSSParams& sparams) const {
  IStorage* best = nullptr;
  SecuredDouble most;
  for (IStorage* storage : storages) {
    if (!storage->CanRequest(sparams.action)) continue;
    const SecuredDouble gain = GainAt(*storage);
    if (best && gain <= most) continue;
    best = storage;
    most = gain;
  }
  return best;
}
