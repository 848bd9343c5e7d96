#include "ui/framework/switches/UITabSub.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"

namespace ElbrinExtra::UI {

DESCRIBE(UITabSub) {}
DESCRIBE(UITabee) {
  type.Field<&UITabee::tabID>("tabID");
  type.Property<&UITabee::IsSelected>("IsSelected");
}
DESCRIBE(UITabButton) { type.Method<&UITabButton::OnPressed>("OnPressed"); }
DESCRIBE(UITabContent) {}
DESCRIBE(UITabListener::Events) {
  type.Field<&Events::onTabChanged>("onTabChanged");
  type.Field<&Events::onSelectChanged>("onSelectChanged");
}
DESCRIBE(UITabListener) {
  type.Field<&UITabListener::checkSelectedOnEnable>("checkSelectedOnEnable");
  type.Field<&UITabListener::events>("events");
}
DESCRIBE(UITabContainer) {}

UITabGroup* UITabSub::TabGroup() const {
  return ObjectExtensions::AutoGetParentAndCache(this, tabGroup_, true);
}
void UITabSub::Setup() {
  if (UITabGroup* group = TabGroup()) group->OnTabChanged.Set<&UITabSub::OnTabChanged>(this);
}
void UITabSub::CleanUp() {
  if (UITabGroup* group = TabGroup()) group->OnTabChanged.Remove<&UITabSub::OnTabChanged>(this);
}

bool UITabee::IsSelected() const { return TabGroup() && TabGroup()->SelectedTabID() == tabID; }

void UITabee::OnTabChanged(const std::string& oldTabId, const std::string& newTabId) {
  const bool was = oldTabId == tabID, is = newTabId == tabID;
  if (is && !was) OnSelected();
  if (was && !is) OnDeselected();
}

void UITabButton::OnPressed() {
  if (UITabGroup* group = TabGroup()) group->OnTabButtonPressed(*this);
}

void UITabListener::OnEnable() {
  UITabee::OnEnable();
  if (checkSelectedOnEnable && IsSelected()) OnSelected();
}

void UITabListener::OnTabChanged(const std::string& oldTabId, const std::string& newTabId) {
  UITabee::OnTabChanged(oldTabId, newTabId);
  events.onTabChanged(newTabId);
}

const std::vector<engine::Ref<UITabContent>>& UITabContainer::Contents() const {
  return ObjectExtensions::AutoGetAndCache(this, contents_, true);
}

void UITabContainer::OnTabMessage(UITabMessage message, const engine::Value& /*data*/) {
  if (message == UITabMessage::Setup) Refresh();
}

void UITabContainer::OnTabChanged(const std::string& /*oldTabId*/, const std::string& /*newTabId*/) {
  Extensions::WaitForNextFrame(*this, [this] { Refresh(); });
}

void UITabContainer::OnEnable() {
  UITabSub::OnEnable();
  if (TabGroup()) Refresh();  // another tab may have been chosen while it was closed
}

void UITabContainer::Refresh() {
  const UITabGroup* group = TabGroup();
  for (const engine::Ref<UITabContent>& content : std::vector(Contents())) {
    if (content) content->Owner().SetActive(group && content->tabID == group->SelectedTabID());
  }
}

}  // namespace ElbrinExtra::UI
