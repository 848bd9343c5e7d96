#pragma once
#include <functional>
#include <memory>

class OfflineResult;

/// Asks for the time, opens the scene of the game, enters its first world and pays for the absence.
/// `frame` lets time pass meanwhile; false from it gives up. Throws when the worlds cannot be loaded.
std::shared_ptr<OfflineResult> BeginWorlds(const std::function<bool()>& frame);

/// Pays what the current world has earned while the player was away, and returns it; null when that is
/// nothing.
std::shared_ptr<OfflineResult> PayAbsence();

/// Saves when the player leaves. What is under way and keeps it from being saved, such as a prestige, comes
/// to its end first.
void LeaveWorlds(const std::function<bool()>& frame);
