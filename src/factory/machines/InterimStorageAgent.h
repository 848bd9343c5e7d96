#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"

class AStorage;
class InstantTransporter;

/// Has a storage stand in for another one that is not shown yet. Once that is, everything moves over.
class InterimStorageAgent : public WorldSub {
  DESCRIBED(InterimStorageAgent, engine::Component)

 public:
  std::int32_t indoorInterimDataIndex = -1;        // in the factory's interim storages; below 0 for none
  engine::Ref<engine::SceneObject> interimParent;  // all that comes and goes with it; none: just the storage
  engine::Ref<AStorage> interim, permanent;
  bool disableOnReplacement = true;
  engine::Ref<InstantTransporter> instantTransporter;  // none: one of its own

  /// The storage that stands in is shown.
  bool IsInterim() const;
  bool PermanentActive() const;

  void OnWorldInit() override;
  void OnWorldInitCompleted() override { Check(); }
  void OnLate() override { Check(); }

 private:
  engine::SceneObject* InterimObject() const;
  void Check();
  void Replace(engine::SceneObject& group);
};
