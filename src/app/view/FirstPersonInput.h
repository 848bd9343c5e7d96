#pragma once
#include <glm/vec2.hpp>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Passes on how the player steers a walk, from the controls on the screen to whoever walks.
class FirstPersonInput : public engine::Component {
  DESCRIBED(FirstPersonInput, engine::Component)

 public:
  /// In each frame in which the stick is held: how far, from -1 to 1 to the right and forwards.
  static engine::Event<glm::vec2>& OnJoystick();
  /// In each frame in which a finger turns the view: how fast it goes, in short sides of the screen a second.
  static engine::Event<glm::vec2>& OnDrag();

  void OnInputJoystick(glm::vec2 stick) { OnJoystick()(stick); }
  void OnInputDrag(glm::vec2 speed) { OnDrag()(speed); }
};
