#pragma once
#include "engine/time/DateTime.h"
#include "ui/framework/popups/Popup.h"

/// Which game this is, and how long it was played.
class GameInfoPopup : public Corvane::Popup {
  DESCRIBED(GameInfoPopup, Corvane::Popup)

 public:
  std::int32_t Year() const;
  std::string Mode() const { return "Live"; }
  std::string Version() const;
  engine::TimeSpan TimePlayed() const;
  std::string TimePlayedText() const;

  void ShowMediationPopup();

  void OnEnable() override { StartRoutine(FollowTime()); }
  void OnDisable() override { StopAllRoutines(); }

 private:
  engine::Routine FollowTime();
};
