/*
 * Loads the Localizer from the content on first use, picks the starting language and hands out
 * entries by key. SetLanguage is the path for each change: it switches the resource, stores the
 * choice and then tells the listeners. English serves as the fallback, both for a starting
 * language without a resource and for keys that the current one lacks.
 */
#include "ui/framework/Localizer.h"

#include "engine/content/Content.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/EventDispatcher.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(Localizer) {
  type.Field<&Localizer::persistSetting>("persistSetting");
  type.Field<&Localizer::resources>("resources");
  type.Property<&Localizer::Language, &Localizer::SetLanguage>("Language");
  type.Property<&Localizer::Current>("Current");
  type.Property<&Localizer::Default>("Default");
}

Localizer* Localizer::Instance() {
  auto& instance = engine::Static<engine::Ref<Localizer>>();
  if (!instance) {
    instance = engine::Content::Current().Get<Localizer>("localization/localizer");
    // The instance is stored before Start, because Start announces a language and listeners such
    // as Localizable call Instance again from there.
    if (instance) instance->Start();
  }
  return instance.Get();
}

void Localizer::Initialize() {
  if (!Instance()) Logger::Error<Localizer>("The content has no localization/localizer: there are no texts");
}

void Localizer::Start() {
  // English is in place before the first choice is made. Without an English resource both stay
  // null, which Get allows for.
  default_ = current_ = Find(SystemLanguage::English);
  SetLanguage(FirstLanguage());
}

/// What the player has chosen, or what the device speaks: English where it speaks something else.
SystemLanguage Localizer::FirstLanguage() const {
  // A stored language counts only while a resource for it exists.
  if (persistSetting && engine::Preferences::Current().Has(LanguagePrefKey) && Supported(PrefLanguage())) {
    return PrefLanguage();
  }
  SystemLanguage device = LanguageOf(engine::DeviceLocale());
  // A device set to Traditional Chinese starts in Simplified if that has a resource, else in
  // English.
  if (device == SystemLanguage::ChineseTraditional) device = SystemLanguage::ChineseSimplified;
  return Supported(device) ? device : SystemLanguage::English;
}

void Localizer::SetLanguage(SystemLanguage language) {
  LocaleResource* resource = Find(language);
  if (!resource) {
    Logger::Error<Localizer>("Language {0} not supported", engine::EnumName(language));
    return;
  }
  current_ = resource;
  // Stored whatever persistSetting says; that flag only decides whether FirstLanguage reads it.
  SetPrefLanguage(language);
  language_ = language;
  // Listeners fetch their texts during this call, so the resource and the language must be set by
  // now.
  EventDispatcher::Instance().Dispatch(EventType::LanguageChanged);
  Changed(language);
  Logger::Log<Localizer>("Set language {0}", engine::EnumName(language));
}

const LocaleEntry* Localizer::Get(std::string_view key) const {
  // An entry of the current language wins even if its text is empty; the default is asked only
  // when the key is missing.
  const LocaleEntry* entry = current_ ? current_->Get(key) : nullptr;
  return entry || !default_ ? entry : default_->Get(key);
}

LocaleResource* Localizer::Find(SystemLanguage language) const {
  for (const auto& resource : resources) {
    if (resource && resource->language == language) return resource.Get();
  }
  return nullptr;
}

std::vector<SystemLanguage> Localizer::SupportedLanguages() const {
  std::vector<SystemLanguage> languages;
  for (const auto& resource : resources) {
    // Two resources of the same language make it appear twice.
    if (resource) languages.push_back(resource->language);
  }
  return languages;
}

std::u32string Localizer::UniqueChars() const {
  std::vector<const LocaleResource*> present;
  for (const auto& resource : resources) {
    if (resource) present.push_back(resource.Get());
  }
  return UniqueCharsOf(present);
}

SystemLanguage Localizer::PrefLanguage() {
  return static_cast<SystemLanguage>(engine::Preferences::Current().GetInt(LanguagePrefKey));
}
void Localizer::SetPrefLanguage(SystemLanguage language) {
  engine::Preferences::Current().SetInt(LanguagePrefKey, static_cast<std::int32_t>(language));
}

}  // namespace Corvane
