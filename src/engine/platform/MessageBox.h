#pragma once
#include <string>

namespace engine {

/// What the player has to know where the game has no picture of its own. Returns when he has read it; without
/// a desktop at once.
void ShowMessage(const std::string& text);
/// True when he chooses to try again.
bool AskToTryAgain(const std::string& text);

}  // namespace engine
