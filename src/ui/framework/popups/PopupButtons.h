#pragma once
#include <string>

#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "model/values/ParamBundle.h"

namespace Corvane {

class AbstractPopupController;
class Popup;

/// Opens a popup for a button.
class PopupCaller : public engine::Component {
  DESCRIBED(PopupCaller, engine::Component)

 public:
  engine::Ref<Popup> popupTemplate;  // its class counts
  std::string typeName;              // else the class of that name
  std::string controllerType;        // none: the main one
  bool dismissCurrent = true, pauseCurrent = true;
  ElbrinExtra::DataArchitecture::ParamBundle popupData;

  void CallPopup();
  void CallIfNotShowing();

 private:
  const engine::Type* PopupType() const;
  AbstractPopupController* Controller() const;
};

/// Closes the popup around it for a button.
class PopupCloser : public engine::Component {
  DESCRIBED(PopupCloser, engine::Component)

 public:
  void CloseFromButton();
};

/// On a layer of popups: a touch beside the one that shows does what the back key does, as people know it
/// from desktops.
class BesideCloser : public engine::Component,
                     public engine::IPointerDownHandler,
                     public engine::IPointerClickHandler {
  DESCRIBED(BesideCloser, engine::Component)

 public:
  void OnPointerDown(const engine::PointerEvent& event) override { beganBeside_ = IsBeside(event); }
  void OnPointerClick(const engine::PointerEvent& event) override;

 private:
  /// Of a popup that is all there. What none of its buttons answers comes here, too.
  bool IsBeside(const engine::PointerEvent& event) const;
  bool beganBeside_ = false;
};

}  // namespace Corvane
