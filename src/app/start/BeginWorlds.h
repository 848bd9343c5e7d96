#pragma once
#include <functional>
#include <memory>

class OfflineResult;

/// Asks for the time, opens the scene of the game, enters its first world and pays what an absence has
/// earned, which it returns. `frame` lets time pass meanwhile; false from it gives up.
std::shared_ptr<OfflineResult> BeginWorlds(const std::function<bool()>& frame);
