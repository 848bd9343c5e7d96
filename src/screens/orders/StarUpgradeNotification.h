#pragma once
#include "screens/common/AUINotification.h"

/// Biz points can buy something that makes orders better, and no manager waits for them, who would bring
/// more.
class StarUpgradeNotification : public AUINotification {
  DESCRIBED(StarUpgradeNotification, AUINotification)

 public:
  bool ShowNoti() const;

 protected:
  void ResetListeners(bool remove, bool add) override;

 private:
  void OnWorldChanged(Corvane::Idle::World& /*world*/, std::int32_t /*what*/) { RebindAll(); }
};
