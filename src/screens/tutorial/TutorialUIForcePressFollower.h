#pragma once
#include <vector>

#include "engine/object/Event.h"
#include "utility/placing/RectTransformFollower.h"

/// Lays a frame over the button that the player is asked to press: the one that was asked for last, as long
/// as it is there.
class TutorialUIForcePressFollower : public engine::Component {
  DESCRIBED(TutorialUIForcePressFollower, engine::Component)

 public:
  using Rect = engine::Ref<engine::RectTransform>;

  engine::Ref<ElbrinExtra::RectTransformFollower> follower;

  static const std::vector<Rect>& ForceRects();
  static Rect CurrentForceRect();
  static engine::Event<>& OnStaticChanged();
  static void RegisterForce(const Rect& rect);
  static void UnregisterForce(const Rect& rect);

  void Refresh();

  void OnEnable() override;
  void OnDisable() override;
};
