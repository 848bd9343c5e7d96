#pragma once
#include <string>

#include "engine/base/Color.h"

class MachineData;

/// What screens say of a machine.
namespace MachineWords {

/// Gold in a minute.
std::string Income(const MachineData& machine);
/// What has to come before it. Nothing when the player can buy it, or has it.
std::string Need(const MachineData& machine);

/// What is laid over its picture: a locked one is a dark shape.
inline engine::Color PictureColor(bool isLocked) {
  return isLocked ? engine::Color{0.2f, 0.16f, 0.25f} : engine::Color{};
}

}  // namespace MachineWords
