#pragma once

class AMission;

/// Where the player can do what a mission asks for.
namespace MissionPlace {

/// A popup lies over the missions, a sheet takes their place.
void Show(const AMission& mission);

}  // namespace MissionPlace
