#pragma once
#include "ui/framework/popups/Popup.h"

class ForestStatisticsView;

/// All forests of the current world, and how they do.
class ForestPopup : public Corvane::Popup {
  DESCRIBED(ForestPopup, Corvane::Popup)

 public:
  engine::Ref<ForestStatisticsView> statistics;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override;
};
