#include "screens/developer/QuickWorldwideActions.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "app/world/WorldVisual.h"
#include "commerce/orders/Supervisor.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorage.h"
#include "factory/logistics/IMachine.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/ITransporter.h"
#include "factory/logistics/StorageRequestHelper.h"
#include "factory/machines/MachineData.h"
#include "ui/framework/popups/PopupController.h"

using Corvane::PopupController;
using Corvane::Idle::Universe;

DESCRIBE(QuickWorldwideActions) {
  using Self = QuickWorldwideActions;
  type.Method<&Self::ClearStorages>("ClearStorages");
  type.Method<&Self::ClearTransporterStorages>("ClearTransporterStorages");
  type.Method<&Self::ClearMachineStorages>("ClearMachineStorages");
  type.Method<&Self::TestPopup>("TestPopup");
  type.Method<&Self::TestSupervisors>("TestSupervisors");
  type.Method<&Self::UnlockAllMachines>("UnlockAllMachines");
}

// ---- storages

void QuickWorldwideActions::ClearStorages() {
  Empty([](const AStorage& storage) { return storage.IsIndependent(); });
}
void QuickWorldwideActions::ClearTransporterStorages() {
  Empty([](const AStorage& storage) { return storage.Owner().GetInParents<ITransporter>(true) != nullptr; });
}
void QuickWorldwideActions::ClearMachineStorages() {
  Empty([](const AStorage& storage) { return storage.Owner().GetInParents<IMachine>(true) != nullptr; });
}

template <class F> void QuickWorldwideActions::Empty(F&& isMeant) {
  const WorldVisual* visual = WorldVisual::Active();
  if (!visual) return;
  for (AStorage* storage : visual->Owner().GetAllInChildren<AStorage>(true)) {
    if (isMeant(*storage)) Empty(*storage);
  }
}

/// What others have asked for before is still theirs.
void QuickWorldwideActions::Empty(AStorage& storage) {
  while (storage.NetCount() > 0 && storage.CanRequest(StorageAction::Pop)) {
    StorageRequestHelper::RequestPop(
        *this, storage,
        [](IStorage& from, const std::shared_ptr<PopRequest>& request, IPackage* /*package*/) {
          if (IPackage* taken = from.PopSpecific(*request)) taken->DoDestroy();
          request->OnCompleted();
        });
  }
}

// ---- popups

void QuickWorldwideActions::TestPopup() {
  const bool wasRunning = popupTest_.IsRunning();
  popupTest_.Stop();
  if (!wasRunning) popupTest_ = StartRoutine(OpenAndClose());
}

engine::Routine QuickWorldwideActions::OpenAndClose() {
  engine::Ref<Corvane::Popup> shown;
  for (bool isOpening = true;; isOpening = !isOpening) {
    if (PopupController* popups = PopupController::Instance(); popups && isOpening) {
      shown = popups->ShowNamed("PrestigePopup");
    } else if (popups && shown && popups->Container()->Current() == shown.Get()) {
      shown->Dismiss(true);
    }
    co_await engine::Seconds(1);
  }
}

// ---- supervisors and machines

void QuickWorldwideActions::TestSupervisors(std::int32_t level) {
  const Corvane::Idle::World* world = Universe::CurrentWorld();
  if (!world) return;
  for (Supervisor* supervisor : WorldExtensions::GetAllSupervisors(*world)) {
    supervisor->ResetLevel();
    const int missing = level - supervisor->CurrentLevel();
    if (missing > 0) supervisor->BulkUpgrades(missing);
  }
}

void QuickWorldwideActions::UnlockAllMachines() {
  const Corvane::Idle::World* world = Universe::CurrentWorld();
  if (!world) return;
  for (MachineData* machine : WorldExtensions::GetMainMachines(*world)) machine->Unlock(true);
}
