#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A panel that pops up where it stands, and closes with the next touch.
class LocalTooltip : public engine::Component {
  DESCRIBED(LocalTooltip, engine::Component)

 public:
  engine::Ref<engine::SceneObject> root;
  bool hideOnScreenTap = true;

  engine::SceneObject* Root() const { return root.Get(); }
  bool IsShowing() const { return isShowing_; }
  void Show();
  void Hide();
  void HideImmediate();

  void OnWake() override { HideImmediate(); }
  void OnFrame() override;

 private:
  bool isShowing_ = false;
};
