#include "ui/framework/popups/AbstractPopupController.h"

#include <algorithm>

#include "engine/content/Instantiate.h"
#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Format.h"

namespace Corvane {

DESCRIBE(AbstractPopupController::Events) {
  type.Field<&Events::onBeginShow>("onBeginShow");
  type.Field<&Events::onShown>("onShown");
  type.Field<&Events::onPaused>("onPaused");
  type.Field<&Events::onResumed>("onResumed");
  type.Field<&Events::onResumedActive>("onResumedActive");
  type.Field<&Events::onBeginDismiss>("onBeginDismiss");
  type.Field<&Events::onDismissed>("onDismissed");
}
DESCRIBE(AbstractPopupController::EscapeBehavior) {
  type.Field<&EscapeBehavior::blockEscapeIfPopupExists>("blockEscapeIfPopupExists");
}
DESCRIBE(AbstractPopupController) {
  type.Field<&AbstractPopupController::earlyPopupInstantiation>("earlyPopupInstantiation");
  type.Field<&AbstractPopupController::escapeBehavior>("escapeBehavior");
  type.Field<&AbstractPopupController::popups>("popups");
  type.Field<&AbstractPopupController::events>("events");
}

namespace {

engine::Ref<AbstractPopupController>& Newest() {
  return engine::Static<engine::Ref<AbstractPopupController>>();
}

bool IsTemplate(const Popup& popup) {
  const auto& loaded = engine::Scenes::Current().Loaded();
  return std::find(loaded.begin(), loaded.end(), popup.Owner().GetScene()) == loaded.end();
}

}  // namespace

AbstractPopupController* AbstractPopupController::AnyController() { return Newest().Get(); }

AbstractPopupController* AbstractPopupController::Named(std::string_view typeName) {
  const engine::Type* type = engine::Type::Named(typeName);
  if (!type) return nullptr;
  for (auto* one : engine::Scenes::Current().FindAll<AbstractPopupController>()) {
    if (engine::See(*one).type == type) return one;
  }
  return nullptr;
}

PopupContainer* AbstractPopupController::Container() const {
  if (!container_) container_ = Owner().Get<PopupContainer>();
  return container_.Get();
}

void AbstractPopupController::OnWake() {
  Newest() = this;
  Container()->Listener = this;
  for (const auto kind : {engine::Member::Property, engine::Member::Field}) {
    for (const engine::Accessor& member : engine::See(*this).type->AllMembers()) {
      const engine::Type* type = member->kind == kind ? member->ValueType() : nullptr;
      if (type && type->Is(engine::TypeOf<Popup>())) Register(member.Get(this).To<Popup>(), *type);
    }
  }
  for (const auto& popup : popups) {
    if (popup) Register(popup.Get(), *engine::See(*popup).type);
  }
}

void AbstractPopupController::Register(Popup* popup, const engine::Type& type) {
  if (!popup) return;
  if (earlyPopupInstantiation && IsTemplate(*popup)) {
    type2Popup_[engine::See(*popup).type] = &Copy(*popup, "(Template)");
  } else {
    type2Popup_[&type] = popup;
  }
}

/// It stays hidden until it is shown.
Popup& AbstractPopupController::Copy(const Popup& original, std::string_view mark) {
  engine::SceneObject* copy = engine::InstantiateAsleep(original.Owner(), &Owner());
  copy->SetName(engine::Format("{0}{1}", original.Name(), mark));
  return *copy->Get<Popup>();
}

Popup& AbstractPopupController::Instantiate(const Popup& original) {
  engine::LogInfo(
      engine::Format("{0} instantiate {1}", engine::See(*this).type->FullName(), original.ToString()));
  return Copy(original, "(Template)");
}

Popup* AbstractPopupController::Show(const engine::Type& type, bool animated, const engine::Value& data,
                                     bool dismissCurrent, bool pauseCurrent) {
  const auto found = type2Popup_.find(&type);
  if (found == type2Popup_.end() || !found->second) {
    engine::LogError(engine::Format("No popup of type {0} found on {1} ({2})", type.FullName(), Name(),
                                    engine::See(*this).type->FullName()));
    return nullptr;
  }
  Popup* popup = found->second.Get();
  if (popup->IsDismissing()) popup->Dismiss(false);  // it comes anew
  if (IsTemplate(*popup)) {
    found->second = popup = &Instantiate(*popup);
  } else if (Container()->Holds(*popup)) {
    // The one in use has been filled.
    const auto original = std::ranges::find_if(
        popups, [&type](const auto& one) { return one && engine::See(*one).type == &type; });
    popup = &Copy(original == popups.end() ? *popup : **original, "(Instance)");
    popup->SetIsInstance(true);
  }
  if (Container()->Show(*popup, animated, data, dismissCurrent, pauseCurrent)) return popup;
  if (popup->IsInstance()) engine::DestroyLater(&popup->Owner());
  return nullptr;
}

Popup* AbstractPopupController::ShowNamed(std::string_view typeName, const engine::Value& data,
                                          bool dismissCurrent, bool pauseCurrent, bool animated) {
  if (const engine::Type* type = engine::Type::Named(typeName)) {
    return Show(*type, animated, data, dismissCurrent, pauseCurrent);
  }
  engine::LogError("Invalid PopupType");
  return nullptr;
}

bool AbstractPopupController::Show(Popup& popup, bool animated, const engine::Value& data,
                                   bool dismissCurrent, bool pauseCurrent) {
  Popup& shown = IsTemplate(popup) ? Instantiate(popup) : popup;
  if (Container()->Show(shown, animated, data, dismissCurrent, pauseCurrent)) return true;
  if (&shown != &popup) engine::DestroyLater(&shown.Owner());
  return false;
}

/// Those that show, copies included: `popups` has the originals, which may never have been shown.
void AbstractPopupController::DismissAll(bool animated) {
  const auto showing = Container()->Popups();
  for (auto popup = showing.rbegin(); popup != showing.rend(); ++popup) {
    if (*popup) (*popup)->Dismiss(animated);
  }
}

void AbstractPopupController::OnBeginShow(PopupContainer& container, Popup& popup) {
  events.onBeginShow(&container, &popup);
  ValueChanged(0, GetCategoryValue(0));
}
void AbstractPopupController::OnShown(PopupContainer& container, Popup& popup) {
  events.onShown(&container, &popup);
}
void AbstractPopupController::OnPaused(PopupContainer& container, Popup& popup) {
  events.onPaused(&container, &popup);
}
void AbstractPopupController::OnResumed(PopupContainer& container, Popup& popup) {
  events.onResumed(&container, &popup);
}
void AbstractPopupController::OnResumedActive(PopupContainer& container, Popup& popup) {
  events.onResumedActive(&container, &popup);
}
void AbstractPopupController::OnBeginDismiss(PopupContainer& container, Popup& popup) {
  events.onBeginDismiss(&container, &popup);
}
void AbstractPopupController::OnDismissed(PopupContainer& container, Popup& popup) {
  events.onDismissed(&container, &popup);
  ValueChanged(0, GetCategoryValue(0));
}

bool AbstractPopupController::HandleEscape() {
  Popup* current = Container()->Current();
  if (!current) return false;
  if (escapeBehavior.blockEscapeIfPopupExists || !current->DismissByBackey()) return true;
  if (auto* responder = dynamic_cast<IEscapeResponder*>(current)) return responder->HandleEscape();
  current->Dismiss(true);
  return true;
}

}  // namespace Corvane
