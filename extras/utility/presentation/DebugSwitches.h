#pragma once

/// Switches and cheats for developers. All of them are off, stay off and do nothing.
namespace ElbrinExtra::DebugUtils {

inline bool IsGod() { return false; }
inline void SetIsGod(bool /*isGod*/) {}
inline bool IsPemry() { return false; }
inline void SetIsPemry(bool /*isPemry*/) {}
inline bool IsDebug() { return false; }
inline bool ToggleGodMode() { return false; }
inline bool ToggleIsPemry() { return false; }
inline void UnlockAll() {}
inline void AddCoins() {}
inline void AddMoreCoins() {}

}  // namespace ElbrinExtra::DebugUtils
