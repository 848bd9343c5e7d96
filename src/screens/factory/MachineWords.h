#pragma once
#include <string>

class MachineData;

/// What screens say of a machine.
namespace MachineWords {

/// Gold in a minute.
std::string Income(const MachineData& machine);
/// What has to come before it. Nothing when the player can buy it, or has it.
std::string Need(const MachineData& machine);

}  // namespace MachineWords
