#pragma once
#include <vector>

#include "engine/object/Event.h"
#include "ui/framework/LocaleResource.h"

namespace Corvane {

/// Knows the player's language and finds the texts for it.
class Localizer : public engine::Asset {
  DESCRIBED(Localizer, engine::Asset)

 public:
  static constexpr const char* LanguagePrefKey = "__current_language__";

  bool persistSetting = false;  // begins in the language that the player chose last
  std::vector<engine::Ref<LocaleResource>> resources;

  /// That of the game's content, ready from the first call on; null when the content has none.
  static Localizer* Instance();
  static void Initialize();

  SystemLanguage Language() const { return language_; }
  /// Stores and announces it, also when it is the one already. One without a resource is refused.
  void SetLanguage(SystemLanguage language);
  engine::Event<SystemLanguage> Changed;

  /// In the current language, else in English; null when neither knows the key.
  const LocaleEntry* Get(std::string_view key) const;

  const std::vector<engine::Ref<LocaleResource>>& Resources() const { return resources; }
  LocaleResource* Default() const { return default_.Get(); }  // English
  LocaleResource* Current() const { return current_.Get(); }
  /// The first resource of a language, or null.
  LocaleResource* Find(SystemLanguage language) const;
  std::vector<SystemLanguage> SupportedLanguages() const;
  bool Supported(SystemLanguage language) const { return Find(language) != nullptr; }
  /// All characters of all languages, in the order of their codes.
  std::u32string UniqueChars() const;

  static SystemLanguage PrefLanguage();
  static void SetPrefLanguage(SystemLanguage language);

 private:
  void Start();
  SystemLanguage FirstLanguage() const;

  engine::Ref<LocaleResource> default_, current_;
  SystemLanguage language_ = SystemLanguage::English;
};

}  // namespace Corvane
