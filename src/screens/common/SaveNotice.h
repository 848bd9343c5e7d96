#pragma once
#include <optional>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

/// Tells the player when the game can't be saved, for as long as that lasts, and what of his saves could not
/// be read, until he has seen it.
class SaveNotice : public engine::Component {
  DESCRIBED(SaveNotice, engine::Component)

 public:
  engine::Ref<engine::SceneObject> card;
  engine::Ref<engine::Text> text;

  void OnFrame() override;
  void Close();

 private:
  std::string WhatWasLost();

  std::optional<double> lostSeconds_;  // as it was when it was first told
  bool isRead_ = false;
};
