#pragma once
#include <functional>

/// The way into the game and out of it, with a window or without.
namespace Opening {

/// From the next frame on the launcher does what is needed.
void Begin();
/// There is a world to play in. Throws when none can begin.
bool IsDone();
/// Before the program ends, and while the player is elsewhere. What is under way and keeps the game from
/// being saved, such as a prestige, comes to its end first; `frame` lets time pass for it.
void Leave(const std::function<void()>& frame);

}  // namespace Opening
