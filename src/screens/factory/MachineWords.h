#pragma once
#include <string>

#include "engine/base/Color.h"

class MachineData;

/// What screens say of a machine.
namespace MachineWords {

/// Gold in a minute, also of one that the player could buy now. Nothing while it waits for something else.
std::string Income(const MachineData& machine);
/// What has to come before it. Nothing when the player can buy it, or has it.
std::string Need(const MachineData& machine);

/// What is laid over its picture: a locked one is pale.
inline engine::Color PictureColor(bool isLocked) { return {1, 1, 1, isLocked ? 0.5f : 1}; }

}  // namespace MachineWords
