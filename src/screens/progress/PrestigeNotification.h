#pragma once
#include "screens/common/AUINotification.h"
#include "utility/runtime/EventType.h"

/// The badge of the ladder: lit while the player can pay for the next factory.
class PrestigeNotification : public AUINotification {
  DESCRIBED(PrestigeNotification, AUINotification)

 public:
  bool ShowNoti() const { return showNoti_; }
  /// Which one he has, from 1 on.
  std::int32_t FactoryNumber() const;
  std::string FactoryName() const;
  void RefreshNoti();

 protected:
  void OnWorldSet() override { RefreshNoti(); }
  void ResetListeners(bool remove, bool add) override;

 private:
  void OnMoneyChanged(Corvane::EventType event, const engine::Value& data);

  bool showNoti_ = false;
};
