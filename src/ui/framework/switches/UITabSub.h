#pragma once
#include "engine/reflect/Value.h"
#include "engine/reflect/WiredEvent.h"
#include "ui/framework/switches/UITabGroup.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra::UI {

enum class UITabMessage : std::int32_t { Setup = 0 };

/// Hears of the group above it for as long as it is enabled.
class UITabSub : public engine::Component {
  DESCRIBED(UITabSub, engine::Component)

 public:
  UITabGroup* TabGroup() const;

  virtual void Setup();
  virtual void CleanUp();
  virtual void OnTabChanged(const std::string& /*oldTabId*/, const std::string& /*newTabId*/) {}
  /// Also while it is inactive.
  virtual void OnTabMessage(UITabMessage /*message*/, const engine::Value& /*data*/) {}

  void OnEnable() override { Setup(); }
  void OnDisable() override { CleanUp(); }

 private:
  mutable engine::Ref<UITabGroup> tabGroup_;
};

/// Belongs to one tab.
class UITabee : public UITabSub {
  DESCRIBED(UITabee, UITabSub)

 public:
  std::string tabID;

  const std::string& TabID() const { return tabID; }
  virtual bool IsSelected() const;
  virtual void OnSelected() {}
  virtual void OnDeselected() {}
  void OnTabChanged(const std::string& oldTabId, const std::string& newTabId) override;
};

class UITabButton : public UITabee {
  DESCRIBED(UITabButton, UITabee)

 public:
  void OnPressed();
};

/// A page, which a container shows and hides.
class UITabContent : public UITabee {
  DESCRIBED(UITabContent, UITabee)
};

/// Raises what files wire to its tab.
class UITabListener : public UITabee {
  DESCRIBED(UITabListener, UITabee)

 public:
  struct Events {
    DESCRIBED(Events)
    engine::WiredEvent<std::string> onTabChanged;  // any tab; the new one
    engine::WiredEvent<> onSelectChanged;          // its own was chosen or left
  };

  bool checkSelectedOnEnable = true;
  Events events;

  void OnSelected() override { events.onSelectChanged(); }
  void OnDeselected() override { events.onSelectChanged(); }
  void OnTabChanged(const std::string& oldTabId, const std::string& newTabId) override;
  void OnEnable() override;
};

/// Shows the page of the chosen tab, from the next frame on.
class UITabContainer : public UITabSub {
  DESCRIBED(UITabContainer, UITabSub)

 public:
  const std::vector<engine::Ref<UITabContent>>& Contents() const;
  /// They are looked up again.
  void ResetContent() { contents_.reset(); }

  void OnTabMessage(UITabMessage message, const engine::Value& data) override;
  void OnTabChanged(const std::string& oldTabId, const std::string& newTabId) override;
  void OnEnable() override;

 private:
  void Refresh();
  mutable ObjectExtensions::CachedList<UITabContent> contents_;
};

}  // namespace ElbrinExtra::UI
