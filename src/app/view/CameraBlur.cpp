#include "app/view/CameraBlur.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"
#include "ui/framework/popups/PopupContainer.h"

using Corvane::Popup;
using Corvane::PopupContainer;

DESCRIBE(CameraBlur) {
  type.Field<&CameraBlur::blurWidth>("blurWidth");
  type.Method<&CameraBlur::DoEnable>("DoEnable");
  type.Method<&CameraBlur::DoDisable>("DoDisable");
  type.Method<&CameraBlur::UpdateBlurWidth>("UpdateBlurWidth");
}

CameraBlur* CameraBlur::Any() { return engine::Scenes::Current().FindFirst<CameraBlur>(); }

void CameraBlur::OnWake() {
  effectiveMat_ = engine::Make<engine::Material>();
  Popup::Happened().Set<&CameraBlur::OnPopup>(this);
  SetEnabled(false);
}

void CameraBlur::OnDestroy() { Popup::Happened().Remove<&CameraBlur::OnPopup>(this); }

void CameraBlur::Apply(bool on) {
  auto* camera = Owner().Get<engine::Camera>();
  if (!camera) return;
  if (on) {
    camera->effect = effectiveMat_.get();
  } else if (camera->effect.Get() == effectiveMat_.get()) {
    camera->effect = nullptr;
  }
}

void CameraBlur::SetWidth(float width) { effectiveMat_->SetFloat(Property, width); }

void CameraBlur::FadeTo(float width, float duration, std::function<void()> onEnd) {
  engine::Tweens::Stop(this);  // the fade before must not end this one
  engine::TweenNumber(effectiveMat_->Properties().GetFloat(Property), width, duration,
                      [this](float now) { SetWidth(now); })
      .SetPhase(engine::TweenPhase::Frame, true)
      .SetId(this)
      .Link(Owner())
      .OnComplete(std::move(onEnd));
}

void CameraBlur::Enable(float duration) {
  SetEnabled(true);
  SetWidth(0);
  FadeTo(blurWidth, duration, {});
}
void CameraBlur::Disable(float duration) {
  FadeTo(0, duration, [this] { SetEnabled(false); });
}

// ---- popups

namespace {

/// In all layers of the screen, besides those that are about to leave.
bool IsOnlyOne(const Popup& popup) {
  for (const PopupContainer* layer : engine::Scenes::Current().FindAll<PopupContainer>()) {
    for (const auto& other : layer->Popups()) {
      if (other && other.Get() != &popup && !other->IsDismissing()) return false;
    }
  }
  return true;
}

}  // namespace

void CameraBlur::OnPopup(Popup& popup, Popup::Moment moment) {
  auto* container = dynamic_cast<PopupContainer*>(popup.Listener());
  if (!container) return;
  if (moment == Popup::Moment::BeginShow) OnPopupBeginShow(*container, popup);
  if (moment == Popup::Moment::BeginDismiss) OnPopupBeginDismiss(*container, popup);
}

void CameraBlur::OnPopupBeginShow(PopupContainer& /*container*/, Popup& popup) {
  if (IsOnlyOne(popup)) Enable(0.1f);
}
void CameraBlur::OnPopupBeginDismiss(PopupContainer& /*container*/, Popup& popup) {
  if (IsOnlyOne(popup)) Disable(0.1f);
}
