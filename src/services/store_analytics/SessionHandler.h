#pragma once

/// One stay in the game, for those who study how it is played. Nobody does yet.
namespace Corvane::SessionHandler {

inline void Start() {}
inline void OnApplicationPaused() {}
inline void OnApplicationResume() {}

}  // namespace Corvane::SessionHandler
