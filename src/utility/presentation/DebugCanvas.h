#pragma once
#include <optional>

#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

namespace ElbrinExtra {

/// A panel with tools for developers.
class DebugUI : public engine::Component {
  DESCRIBED(DebugUI, engine::Component)

 public:
  void OnClosePressed();
};

/// Holds the panel, which only developers see from the start.
class DebugCanvas : public SingletonMono<DebugCanvas> {
  DESCRIBED(DebugCanvas, engine::Component)

 public:
  bool IsOn() const;
  /// Without a value it turns it round. Nothing without a panel.
  void ToggleUI(std::optional<bool> on = {});

  void OnStart() override;

 private:
  DebugUI* Panel() const;
  mutable engine::Ref<DebugUI> debugUI_;
};

/// Exists only for developers.
class DebugOnly : public engine::Component {
  DESCRIBED(DebugOnly, engine::Component)

 public:
  void OnWake() override;
};

namespace DebugUtils {

/// Whether the player is one who works on the game. Nobody is by default.
bool IsDeveloper();
void SetIsDeveloper(bool isDeveloper);
/// Of the DebugCanvas, if there is one.
void ToggleDebugUI(std::optional<bool> on = {});
/// Forgets all preferences.
void ClearData();

}  // namespace DebugUtils

}  // namespace ElbrinExtra
