#pragma once

namespace engine {

/// From now on the program is not simply ended when its terminal or session goes away, or when it is told to
/// stop: IsToldToEnd says so, and there is time to save. A second signal ends it.
void HearEndSignals();
bool IsToldToEnd();

}  // namespace engine
