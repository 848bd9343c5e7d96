#pragma once
#include <functional>
#include <memory>

class OfflineResult;

/// Wakes the universe in the scene that is open, enters its first world and pays what an absence has earned,
/// which it returns. `frame` lets time pass while the world loads.
std::shared_ptr<OfflineResult> BeginWorlds(const std::function<void()>& frame);
