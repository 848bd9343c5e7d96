#pragma once
#include "screens/common/AUINotification.h"
#include "utility/runtime/EventType.h"

/// Biz points can buy something that makes orders better, and nobody who can be hired for them brings more.
class StarUpgradeNotification : public AUINotification {
  DESCRIBED(StarUpgradeNotification, AUINotification)

 public:
  bool ShowNoti() const;

 protected:
  void ResetListeners(bool remove, bool add) override;

 private:
  bool CanHire() const;
  void OnBizPoints(Corvane::EventType, const engine::Value&) { RebindAll(); }
};
