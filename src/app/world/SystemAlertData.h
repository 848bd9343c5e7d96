#pragma once
#include <array>
#include <string>

#include "engine/object/Object.h"

/// What a system alert says. Buttons without a text are not there.
struct SystemAlertData : engine::Object {
  std::string title, message;
  std::array<std::string, 3> buttons;
};
