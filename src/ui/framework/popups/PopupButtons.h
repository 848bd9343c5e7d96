#pragma once
#include <string>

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

}  // namespace Corvane
