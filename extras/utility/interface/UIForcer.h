#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class RectTransform;
}

namespace ElbrinExtra {

/// Lets the player touch one rectangle only: four panels, each placed by its inner edge, cover all around it.
class UIForcer : public engine::Component {
  DESCRIBED(UIForcer, engine::Component)

 public:
  engine::Ref<engine::RectTransform> blockerRoot;  // it works while this is active
  engine::Ref<engine::RectTransform> blockerTop, blockerBottom, blockerLeft, blockerRight;
  bool autoUpdate = true;  // it follows a rectangle that moves

  void Show(engine::Ref<engine::RectTransform> target);
  void Hide();
  void UpdateForcerArea();
  bool IsActive() const;
  engine::RectTransform* CurrentTarget() const { return currentTarget_.Get(); }

  void OnFrame() override;

 private:
  engine::Ref<engine::RectTransform> currentTarget_;
};

/// Has a forcer leave its own rectangle open.
class UIForcerCaller : public engine::Component {
  DESCRIBED(UIForcerCaller, engine::Component)

 public:
  engine::Ref<UIForcer> forcer;

  void Call();
  void Release();  // does nothing while another one is open
};

}  // namespace ElbrinExtra
