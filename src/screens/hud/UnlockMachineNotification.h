#pragma once
#include "screens/common/AUINotification.h"
#include "utility/runtime/EventType.h"

/// Counts the machines that the player can buy now. It looks whenever the gold of his world changes, at the
/// end of that frame.
class UnlockMachineNotification : public AUINotification {
  DESCRIBED(UnlockMachineNotification, AUINotification)

 public:
  std::int32_t NotiCount() const { return notiCount_; }
  bool ShowNoti() const { return notiCount_ > 0; }

  void OnLate() override;

 protected:
  void ResetListeners(bool remove, bool add) override;

 private:
  void OnGoldChanged(Corvane::EventType, const engine::Value&) { queuedRefresh_ = true; }

  std::int32_t notiCount_ = 0;
  bool queuedRefresh_ = false;
};
