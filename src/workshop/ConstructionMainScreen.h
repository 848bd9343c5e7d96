#pragma once
#include <string_view>

class ConstructionManager;

/// The screen of the workshop, for those below the screens.
namespace ConstructionMainScreen {

void Show(ConstructionManager& manager, std::string_view tab);

}  // namespace ConstructionMainScreen
