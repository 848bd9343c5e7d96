/*
 * Fills labels and other members with the entries that the Localizer finds for their keys.
 * RebindTarget prepares the targets on waking and collects those that are text labels; Localize
 * then writes them, once on enabling and again on each LanguageChanged event.
 */
#include "ui/framework/Localizable.h"

#include <algorithm>

#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/Localizer.h"
#include "utility/runtime/EventDispatcher.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(Localizable::Target) {
  type.Field<&Target::key>("key");
  type.Field<&Target::target>("target");
  type.Field<&Target::converter>("converter");
}
DESCRIBE(Localizable) {
  type.Field<&Localizable::priority>("priority");
  type.Field<&Localizable::targets>("targets");
  type.Method<&Localizable::Localize>("Localize");
}

void Localizable::RebindTarget() {
  labels_.clear();
  for (Target& target : targets) {
    // A target left empty is pointed at the text on this object before Setup runs on it.
    if (!target.target.target) target.target = {Owner().Get<engine::Text>(), "text"};
    target.target.Setup();
    auto* label = dynamic_cast<engine::Text*>(target.target.target.Get());
    // Several targets may share one label, which is kept once.
    if (label && std::find(labels_.begin(), labels_.end(), label) == labels_.end())
      labels_.emplace_back(label);
  }
}

void Localizable::OnEnable() {
  EventDispatcher::Instance().AddListener<&Localizable::OnLanguageChanged>(EventType::LanguageChanged, this,
                                                                           priority);
  // Language changes are not heard while disabled, so the texts are brought up to date here.
  Localize();
}

void Localizable::OnDisable() {
  EventDispatcher::Instance().RemoveListener<&Localizable::OnLanguageChanged>(EventType::LanguageChanged,
                                                                              this);
}

void Localizable::Localize() {
  // Labels are emptied in a loop of their own, so one whose key has no translation shows nothing
  // instead of the former language.
  for (const auto& label : labels_) {
    if (label) label->SetText({});
  }
  const Localizer* localizer = Localizer::Instance();
  for (const Target& target : targets) {
    const auto report = [&](std::string_view what) {
      Logger::Error<Localizable>(&Owner(), "{0} (key={1}, gameObject={2})", what, target.key, Name());
    };
    const LocaleEntry* entry = localizer ? localizer->Get(target.key) : nullptr;
    // A failing target is reported and the loop goes on with the next. An invalid target hides a
    // missing translation, so there is one report for each.
    if (!target.target.IsValid()) {
      report("Target is not valid");
    } else if (!entry) {
      report("No translation");
    } else {
      target.target.SetValue(target.converter.Convert(entry->Value()));
    }
  }
}

}  // namespace Corvane
