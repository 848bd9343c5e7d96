#pragma once
#include "screens/common/AUINotification.h"

class Blueprint;
class ConstructionManager;

/// Lit while a blueprint can be unlocked or raised.
class BlueprintsNotification : public AUINotification {
  DESCRIBED(BlueprintsNotification, AUINotification)

 public:
  bool ShowNoti() const { return showNoti_; }
  void Recalc();

  /// "default", "dynamic", "interval"
  const std::vector<std::string>& BindingFilters() const override;

 protected:
  void OnWorldSet() override { Recalc(); }
  void ResetListeners(bool remove, bool add) override;

 private:
  ConstructionManager* Manager() const;
  void OnBlueprintChanged(Blueprint& /*blueprint*/) { Recalc(); }
  void OnWorldChanged(Corvane::Idle::World& /*world*/, std::int32_t what);

  bool showNoti_ = false;
};
