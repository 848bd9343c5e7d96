#pragma once
#include "model/values/SecuredDouble.h"
#include "ui/framework/popups/Popup.h"

class Blueprint;
class ChestRewardAnimator;
class Supervisor;
class SupervisorView;
namespace engine {
class AudioClip;
class Sprite;
}  // namespace engine

/// The stage for somebody whom the player has hired, or for a house that he can build from now on.
class NewcomerPopup : public Corvane::Popup {
  DESCRIBED(NewcomerPopup, Corvane::Popup)

 public:
  engine::Ref<SupervisorView> card;
  engine::Ref<ChestRewardAnimator> entrance;
  engine::Ref<engine::AudioClip> sound;

  bool IsManager() const { return manager_.Get() != nullptr; }
  bool IsHouse() const { return house_.Get() != nullptr; }
  std::string Title() const;
  engine::Sprite* Picture() const;
  std::string HouseName() const;
  SecuredDouble Gold() const;  // that the house brings, and medals
  double Medals() const;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override;

 private:
  engine::Ref<Supervisor> manager_;
  engine::Ref<Blueprint> house_;
};
