#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class AStorage;

/// Changes much of the world that is shown at once, to see how it copes.
class QuickWorldwideActions : public engine::Component {
  DESCRIBED(QuickWorldwideActions, engine::Component)

 public:
  void ClearStorages();  // but not those of machines and transporters
  void ClearTransporterStorages();
  void ClearMachineStorages();
  /// Opens a popup and closes it, second by second, until this is called again.
  void TestPopup();
  void TestSupervisors(std::int32_t level);
  void UnlockAllMachines();

 private:
  template <class F> void Empty(F&& isMeant);
  void Empty(AStorage& storage);
  engine::Routine OpenAndClose();

  engine::RoutineHandle popupTest_;
};
