#pragma once
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "ui/framework/IEscapeResponder.h"
#include "ui/framework/IValueTrigger.h"
#include "ui/framework/popups/PopupContainer.h"

namespace Corvane {

/// Knows the popups of the PopupContainer on its object by their classes, and opens them: those that derived
/// controllers describe as members of their own, then those of its list. Conditions can wait for one to show.
class AbstractPopupController : public engine::Component,
                                public PopupContainer::IListener,
                                public IEscapeResponder,
                                public IValueTrigger {
  DESCRIBED(AbstractPopupController, engine::Component, IValueTrigger)

 public:
  using PopupEvent = engine::WiredEvent<PopupContainer*, Popup*>;
  struct Events {
    DESCRIBED(Events)
    PopupEvent onBeginShow, onShown, onPaused, onResumed, onResumedActive, onBeginDismiss, onDismissed;
  };
  struct EscapeBehavior {
    DESCRIBED(EscapeBehavior)
    bool blockEscapeIfPopupExists = false;
  };

  bool earlyPopupInstantiation = true;  // all templates are copied at the start, not when they first show
  EscapeBehavior escapeBehavior;
  std::vector<engine::Ref<Popup>> popups;  // templates, or popups of the scene
  Events events;

  const std::vector<engine::Ref<Popup>>& Templates() const { return popups; }
  PopupContainer* Container() const;
  /// The one that woke last.
  static AbstractPopupController* AnyController();
  /// The one of a class, for those who don't know it; null without one.
  static AbstractPopupController* Named(std::string_view typeName);

  /// Opens the popup of a class; one that shows already gets a copy over it. The current popup closes, or
  /// waits. The result is what shows now, or null.
  Popup* Show(const engine::Type& type, bool animated, const engine::Value& data, bool dismissCurrent,
              bool pauseCurrent);
  template <class T>
  T* Show(bool animated = true, const engine::Value& data = {}, bool dismissCurrent = false,
          bool pauseCurrent = true) {
    return static_cast<T*>(Show(engine::TypeOf<T>(), animated, data, dismissCurrent, pauseCurrent));
  }
  /// For those below the screens.
  Popup* ShowNamed(std::string_view typeName, const engine::Value& data = {}, bool dismissCurrent = false,
                   bool pauseCurrent = true, bool animated = true);
  bool Show(Popup& popup, bool animated, const engine::Value& data, bool dismissCurrent, bool pauseCurrent);
  void DismissAll(bool animated);

  void OnBeginShow(PopupContainer& container, Popup& popup) override;
  void OnShown(PopupContainer& container, Popup& popup) override;
  void OnPaused(PopupContainer& container, Popup& popup) override;
  void OnResumed(PopupContainer& container, Popup& popup) override;
  void OnResumedActive(PopupContainer& container, Popup& popup) override;
  void OnBeginDismiss(PopupContainer& container, Popup& popup) override;
  void OnDismissed(PopupContainer& container, Popup& popup) override;

  bool HandleEscape() override;

  std::vector<std::string> CategoryNames() const override { return {"PopupShowing"}; }
  double GetCategoryValue(int /*category*/) const override { return Container()->Current() ? 1 : 0; }
  std::string GetDescription(int, double) const override { return {}; }
  std::pair<bool, std::string> Validate(int, double) const override { return {true, "Good"}; }

  void OnWake() override;

 private:
  void Register(Popup* popup, const engine::Type& type);
  Popup& Copy(const Popup& original, std::string_view mark);
  Popup& Instantiate(const Popup& original);

  std::unordered_map<const engine::Type*, engine::Ref<Popup>> type2Popup_;
  mutable engine::Ref<PopupContainer> container_;
};

}  // namespace Corvane
