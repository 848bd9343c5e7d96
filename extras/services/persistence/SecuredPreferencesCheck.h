#pragma once

// For developers: nothing in the game calls these.

namespace Corvane::Settings {

/// Writes and reads random secured preferences, and logs those that come back changed.
void TestSecuredPrefs();

/// Logs how long either way of scrambling takes.
void PerformanceTests();

}  // namespace Corvane::Settings
