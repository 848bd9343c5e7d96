#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Carries the tools of developers from scene to scene. There is one, and files call it by its full name:
/// the library has another one, which shows and hides the panel.
class DebugCanvas : public engine::Component {
  DESCRIBED(DebugCanvas, engine::Component)

 public:
  engine::Ref<engine::SceneObject> debugPanel;

  static DebugCanvas* Instance();
  void Show();
  void Hide();

  // ---- what drawing costs
  /// Everything solid is drawn without light.
  void ReplaceShader();
  /// One of four disappears.
  void TurnOffRenderers();

  void OnWake() override;
};
