#pragma once
#include <vector>

#include "services/ads/Mediation.h"
#include "ui/framework/popups/Popup.h"

class AudioSourcePlayer;

/// Makes the sounds of the world quieter behind popups, and silent while an advertisement is shown.
class AudioSourceManager : public engine::Component {
  DESCRIBED(AudioSourceManager, engine::Component)

 public:
  static AudioSourceManager* Instance();

  void Register(AudioSourcePlayer* player);
  void ReduceVolumeByAQuarter() { SetLogicVolume(0.1f); }
  void ResetVolumeToOne() { SetLogicVolume(1); }
  void SetLogicVolume(float volume);

  void OnWake() override;

 private:
  void OnPopup(Corvane::Popup& popup, Corvane::Popup::Moment moment);
  void OnAdShown(Mediation::AdType type);
  void OnAdDismissed(Mediation::AdType type);
  /// Those that still exist.
  const std::vector<engine::Ref<AudioSourcePlayer>>& Players();

  std::vector<engine::Ref<AudioSourcePlayer>> audioSourcePlayers_;
  float logicVolume_ = 1;
};
