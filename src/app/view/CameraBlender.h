#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

/// Shows the world through a camera that stands somewhere between two others.
class CameraBlender : public engine::Component {
  DESCRIBED(CameraBlender, engine::Component)

 public:
  engine::Ref<engine::Camera> target, cam1, cam2;
  bool SetAttempted = false;  // for whoever needs a mark

  float Blend() const { return blend_; }
  /// 0 shows what the first sees, 1 what the second does.
  void SetBlend(float blend);
  void BlendTo(float blend, float duration, std::function<void()> onUpdate = {},
               std::function<void()> onComplete = {});
  void ClearBlendTween();
  void UpdateBlend();
  /// Whether the world is drawn at all.
  void ToggleTarget(bool on);

  void OnEnable() override { UpdateBlend(); }

 private:
  float blend_ = 0;
};
