#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "ui/framework/popups/Popup.h"

namespace engine {
class CanvasGroup;
}

namespace Corvane {

class SuperImage;

/// The popups of one layer of the screen. The newest is on top; those below it wait, unless it has taken
/// their place. Behind them lies the SuperImage of this object.
class PopupContainer : public engine::Component, public IPopupListener {
  DESCRIBED(PopupContainer, engine::Component)

 public:
  class IListener {
   public:
    virtual ~IListener() = default;
    virtual void OnBeginShow(PopupContainer& container, Popup& popup) = 0;
    virtual void OnShown(PopupContainer& container, Popup& popup) = 0;
    virtual void OnPaused(PopupContainer& container, Popup& popup) = 0;
    virtual void OnResumed(PopupContainer& container, Popup& popup) = 0;
    virtual void OnResumedActive(PopupContainer& container, Popup& popup) = 0;
    virtual void OnBeginDismiss(PopupContainer& container, Popup& popup) = 0;
    virtual void OnDismissed(PopupContainer& container, Popup& popup) = 0;
  };
  engine::Ref<IListener> Listener;

  const std::vector<engine::Ref<Popup>>& Popups() const { return popups_; }  // the last is on top
  std::int32_t PopupCount() const { return static_cast<std::int32_t>(popups_.size()); }
  Popup* Current() const { return popups_.empty() ? nullptr : popups_.back().Get(); }
  bool Holds(const Popup& popup) const;

  /// Closes the current popup first, or lets it wait below. False when this one cannot be shown.
  bool Show(Popup& popup, bool animated, const engine::Value& data, bool dismissCurrent, bool pauseCurrent);
  /// Closes the current popup, if others may do that.
  void Pop();
  /// At once. Those that outlive a change of worlds stay in view.
  void DismissAllPopups();

  void OnBeginShow(Popup& popup, const engine::Value& data, bool animated) override;
  void OnShown(Popup& popup) override;
  void OnBeginDismiss(Popup& popup, bool animated, float duration) override;
  void OnDismissed(Popup& popup) override;
  void OnPaused(Popup& popup) override;
  void OnResumed(Popup& popup) override;
  void OnResumedActive(Popup& popup) override;

 private:
  SuperImage* Image();
  engine::CanvasGroup* Group();
  void Remove(const Popup& popup);
  void Dim(bool on);

  std::vector<engine::Ref<Popup>> popups_;
  engine::Ref<SuperImage> image_;
  engine::Ref<engine::CanvasGroup> group_;
};

}  // namespace Corvane
