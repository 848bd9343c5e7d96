#include "app/view/CameraBlender.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

DESCRIBE(CameraBlender) {
  type.Field<&CameraBlender::target>("target");
  type.Field<&CameraBlender::cam1>("cam1");
  type.Field<&CameraBlender::cam2>("cam2");
  type.Field<&CameraBlender::blend_>("blend");
}

void CameraBlender::SetBlend(float blend) {
  blend_ = blend;
  UpdateBlend();
}

void CameraBlender::UpdateBlend() {
  if (!target || !cam1 || !cam2) return;
  const float t = engine::Clamp01(blend_);
  const engine::Transform &a = cam1->Owner(), &b = cam2->Owner();
  target->layers = (t > 0 ? cam2 : cam1)->layers;
  target->Owner().SetPosition(glm::mix(a.Position(), b.Position(), t));
  target->Owner().SetRotation(glm::slerp(a.Rotation(), b.Rotation(), t));
  for (float engine::Camera::*value : {&engine::Camera::fieldOfView, &engine::Camera::orthographicSize,
                                       &engine::Camera::nearPlane, &engine::Camera::farPlane}) {
    target.Get()->*value = glm::mix(cam1.Get()->*value, cam2.Get()->*value, t);
  }
}

void CameraBlender::BlendTo(float blend, float duration, std::function<void()> onUpdate,
                            std::function<void()> onComplete) {
  ClearBlendTween();
  engine::TweenNumber(blend_, blend, duration,
                      [this, onUpdate = std::move(onUpdate)](float now) {
                        SetBlend(now);
                        if (onUpdate) onUpdate();
                      })
      .SetId(this)
      .Link(Owner())
      .OnComplete(std::move(onComplete));
}

void CameraBlender::ClearBlendTween() { engine::Tweens::Stop(this); }

void CameraBlender::ToggleTarget(bool on) {
  if (target) target->SetEnabled(on);
}
