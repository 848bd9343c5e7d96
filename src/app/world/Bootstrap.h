#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Wakes the services before anything else, and announces EventType::Bootstraped when they are ready. From
/// then on it alone tells the game that the player leaves and comes back.
class Bootstrap : public engine::Component {
  DESCRIBED(Bootstrap, engine::Component)

 public:
  static Bootstrap* Instance();

  void OnStart() override;
  /// Who ends the game calls it as well: no return follows then.
  void OnPause(bool paused) override;
  // What the platform can call by name.
  /// "dialog:1": the second button of an alert was pressed.
  void OnNativeMessage(const std::string& message);
  void ShowFps(const std::string& message);
  void ShowAdsConsole(const std::string& message);
  void SetTapticRate(const std::string& /*message*/) {}
  void GodIt(const std::string& /*message*/) {}

 private:
  void StartServices();

  bool attRequested_ = false;
};
