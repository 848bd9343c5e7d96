#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Holds what changes the quality of the picture.
class QualityControl : public engine::Component {
  DESCRIBED(QualityControl, engine::Component)
};

/// The place of what developers need; one that belongs to nothing else outlives its scene. There is one. The
/// library has another DebugCanvas, which shows and hides the panel: files call that one by its full name.
class DebugCanvas : public engine::Component {
  DESCRIBED(DebugCanvas, engine::Component)

 public:
  engine::Ref<engine::SceneObject> debugPanel;

  static DebugCanvas* Instance();
  void Show();
  void Hide();
  void ToggleDebugPanel() {}
  /// Those of the QualityControl below it, if there is one.
  void ToggleQuality();
  void _ToggleQuality(const std::string& /*text*/) { ToggleQuality(); }

  // ---- what drawing costs
  /// Everything solid is drawn without light.
  void ReplaceShader();
  /// One of four disappears.
  void TurnOffRenderers();

  void OnWake() override;
};
