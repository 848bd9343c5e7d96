#pragma once
#include "engine/scene/Component.h"
#include "ui/holderpopups/PopupParams.h"

namespace ElbrinExtra::UI {

class APopupController;
class PopupHolder;

/// A popup of the kit. Its controller makes it from a template, inside a holder of its own that moves it.
class APopup : public engine::Component {
  DESCRIBED(APopup, engine::Component)

 public:
  struct ConfigBase {
    DESCRIBED(ConfigBase)
    bool isFullscreen = false;
  };
  ConfigBase baseConfig;

  PopupInstanceInfo InstanceInfo;
  bool IsInstance() const { return static_cast<bool>(InstanceInfo.popupTemplate); }

  APopupController* Controller() const;
  PopupHolder* Holder() const;
  void SetHolder(PopupHolder* holder);
  /// Does nothing without a controller.
  void RequestClose(const PopupCloseParams& closeParams = {});

  // Each pair comes before and after an animation.
  virtual void OnOpening(const PopupOpenData&, const PopupOpenParams&) {}
  virtual void OnOpened(const PopupOpenData&, const PopupOpenParams&) {}
  virtual void OnPausing(const PopupPauseParams&) {}
  virtual void OnPaused(const PopupPauseParams&) {}
  virtual void OnResuming(const PopupResumeParams&) {}
  virtual void OnResumed(const PopupResumeParams&) {}
  virtual void OnClosing(const PopupCloseParams&) {}
  virtual void OnClosed(const PopupCloseParams&) {}

 private:
  mutable engine::Ref<APopupController> controller_;
  mutable engine::Ref<PopupHolder> holder_;
};

}  // namespace ElbrinExtra::UI
