#pragma once
#include <vector>

#include "app/world/World.h"
#include "tests/screens/ScreenYard.h"

class MachineData;
class MachineGroupData;

/// All popups and sheets of the game; each line is opened, looked at and closed. What a popup or sheet shows
/// comes from the world.
extern const std::vector<ScreenLine> kScreens;

// What some of them show.

const MachineGroupData& Line(const Corvane::Idle::World& world);
const MachineGroupData& Peelers(const Corvane::Idle::World& world);
engine::Value SheetOfMachine(const MachineData* machine);
engine::Value PopupOf(Corvane::Idle::World& world, const char* supervisor);
/// All of them at once, and the investor.
engine::Value WithEveryBoost(Corvane::Idle::World& world);
engine::Value WithOpenStore(Corvane::Idle::World& world);
/// An offer, which has just ended when no seconds are left.
engine::Value Running(const char* offer, double seconds = 85267);
engine::Value JoinedEvent(Corvane::Idle::World& world);
