#pragma once

namespace ElbrinExtra {

/// For whoever starts the game: before the first scene is loaded, and after. Neither has anything to do.
struct Initialization {
  static void OnBeforeSceneLoadRuntimeMethod() {}
  static void OnAfterSceneLoadRuntimeMethod() {}
};

}  // namespace ElbrinExtra
