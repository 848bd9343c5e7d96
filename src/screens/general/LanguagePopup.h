#pragma once
#include "ui/framework/LocaleResource.h"
#include "ui/framework/popups/Popup.h"

namespace Corvane {

/// The languages of the game, each with a LanguageButton.
class LanguagePopup : public Popup {
  DESCRIBED(LanguagePopup, Popup)
};

/// Changes the language.
class LanguageButton : public engine::Component, public IDataProvider {
  DESCRIBED(LanguageButton, engine::Component, IDataProvider)

 public:
  SystemLanguage language = SystemLanguage::English;

  SystemLanguage Language() const { return language; }
  void SetLanguage(SystemLanguage language);
  /// Its name in that language, and its picture; null when the game does not speak it.
  Corvane::LocaleResource* LocaleResource() const;
  /// Whether the game speaks it now.
  bool Activated() const;
  void Activate();

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }
};

}  // namespace Corvane
