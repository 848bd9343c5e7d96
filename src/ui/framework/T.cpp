#include "ui/framework/T.h"

#include "ui/framework/Localizer.h"

namespace T {
namespace {

using Corvane::LocaleEntry;
using Corvane::Localizer;

const LocaleEntry* DefaultEntry(std::string_view key) {
  const Localizer* localizer = Localizer::Instance();
  const Corvane::LocaleResource* english = localizer ? localizer->Default() : nullptr;
  return english ? english->Get(key) : nullptr;
}

std::optional<std::string> TextOf(const LocaleEntry* entry) {
  return entry ? std::optional(entry->ValueText()) : std::nullopt;
}

}  // namespace

std::optional<std::string> _(std::string_view key) {
  const Localizer* localizer = Localizer::Instance();
  return TextOf(localizer ? localizer->Get(key) : nullptr);
}

std::string Say(std::string_view key) { return _(key).value_or(""); }

std::optional<std::string> _D(std::string_view key) { return TextOf(DefaultEntry(key)); }

engine::Value D(std::string_view key) {
  const LocaleEntry* entry = DefaultEntry(key);
  return entry ? entry->Value() : engine::Value();
}

}  // namespace T
