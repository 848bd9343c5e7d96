#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/popups/Popup.h"

namespace engine {
class Material;
}
namespace Corvane {
class PopupContainer;
}

/// Softens what the camera of its object sees while a popup shows, so that the eye stays with that.
class CameraBlur : public engine::Component {
  DESCRIBED(CameraBlur, engine::Component)

 public:
  static constexpr const char* Property = "_Width";

  float blurWidth = 4;

  /// Null when no camera has one.
  static CameraBlur* Any();
  void Enable(float duration);
  void Disable(float duration);
  void DoEnable() { Enable(0.1f); }
  void DoDisable() { Disable(0.1f); }
  void UpdateBlurWidth() { SetWidth(blurWidth); }
  // For the first popup that opens, and the last that closes.
  void OnPopupBeginShow(Corvane::PopupContainer& container, Corvane::Popup& popup);
  void OnPopupBeginDismiss(Corvane::PopupContainer& container, Corvane::Popup& popup);

  void OnWake() override;
  void OnEnable() override { Apply(true); }
  void OnDisable() override { Apply(false); }
  void OnDestroy() override;

 private:
  void OnPopup(Corvane::Popup& popup, Corvane::Popup::Moment moment);
  void Apply(bool on);
  void SetWidth(float width);
  void FadeTo(float width, float duration, std::function<void()> onEnd);

  std::shared_ptr<engine::Material> effectiveMat_;
};
