#pragma once
#include "screens/statistics/FactoryStatistics.h"
#include "ui/framework/popups/Popup.h"

/// How the factory of the current world does, and what becomes of its goods.
class StatisticsPopup : public Corvane::Popup {
  DESCRIBED(StatisticsPopup, Corvane::Popup)

 public:
  engine::Ref<Corvane::FactoryStatisticsView> view;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override;
};

/// Presents the helper who keeps the factory at work while the player is away.
class FactoryManagerPopup : public Corvane::Popup {
  DESCRIBED(FactoryManagerPopup, Corvane::Popup)
};

/// Presents the helper who doubles the income.
class MarketingExpertPopup : public Corvane::Popup {
  DESCRIBED(MarketingExpertPopup, Corvane::Popup)
};
