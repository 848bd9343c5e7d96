#include "screens/developer/LocalizerTest.h"

#include <sstream>

#include "engine/base/Numbers.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"
#include "screens/developer/ToolPage.h"
#include "ui/framework/Keys.h"
#include "ui/framework/Localizer.h"
#include "ui/framework/T.h"
#include "utility/core/RandomPicks.h"
#include "utility/runtime/UtcTimeUtils.h"

using Corvane::Localizer;
using Corvane::SystemLanguage;
using ElbrinExtra::TimeUtils::BeginStopwatch;
using engine::RectTransform;
using engine::SceneObject;
using engine::Text;

DESCRIBE(LocalizerTest) {
  using Self = LocalizerTest;
  type.Field<&Self::buttonParent>("buttonParent");
  type.Field<&Self::textParent>("textParent");
  type.Field<&Self::keys>("keys");
  type.Field<&Self::font>("font");
  type.Field<&Self::infos>("infos");
  type.Field<&Self::spawnTextToggle>("spawnTextToggle");
  type.Field<&Self::allTextToggle>("allTextToggle");
  type.Field<&Self::rangeSlider>("rangeSlider");
  type.Field<&Self::fontSizeSlider>("fontSizeSlider");
  type.Field<&Self::accessText>("accessText");
  type.Field<&Self::accessTextTMP>("accessTextTMP");
  type.Field<&Self::accessToggle_SetText>("accessToggle_SetText");
  type.Field<&Self::accessToggle_OneKey>("accessToggle_OneKey");
  type.Field<&Self::accessToggle_SetAtLast>("accessToggle_SetAtLast");
  type.Method<&Self::OnResetPressed>("OnResetPressed");
  type.Method<&Self::OnAccessPressed>("OnAccessPressed");
}

namespace {

void DestroyChildren(const SceneObject& parent) {
  for (SceneObject* child : std::vector(parent.Children())) engine::Destroy(child);
}
std::string Speaking() { return engine::EnumName(Localizer::Instance()->Language()); }

}  // namespace

void LocalizerTest::OnEnable() {
  const std::vector<std::string>& all = Corvane::Keys::Instance()->All();
  UntestedKeys = {all.begin(), all.end()};
  Localizer::Instance()->Changed.Set<&LocalizerTest::OnLanguageChanged>(this);
  MakeButtons();
  SpawnTexts();
}
void LocalizerTest::OnDisable() {
  Localizer::Instance()->Changed.Remove<&LocalizerTest::OnLanguageChanged>(this);
}

void LocalizerTest::OnResetPressed() {
  Owner().SetActive(false);
  Owner().SetActive(true);
}

void LocalizerTest::MakeButtons() {
  DestroyChildren(*buttonParent);
  for (const SystemLanguage language : Localizer::Instance()->SupportedLanguages()) {
    SceneObject* button = engine::Spawn(engine::EnumName(language), buttonParent.Get());
    button->Add<engine::Image>();
    auto* text = engine::Spawn("text", button)->Add<Text>();
    RectTransform::Need(text->Owner()).Fill();
    text->SetFont(font);
    text->SetColor({0, 0, 0, 1});
    text->SetAlignment(engine::Align::Center);
    text->SetFontSize(40);
    text->SetBestFitSize(10);
    const auto* tool = button->Add<ToolButton>([&](ToolButton& one) {
      one.label = text;
      one.action = [language] { Localizer::Instance()->SetLanguage(language); };
    });
    button->Add<engine::Button>()->onClick.Add<&ToolButton::Press>(tool);
  }
}

// ---- writing

std::vector<std::string> LocalizerTest::KeyList() const {
  std::vector<std::string> list;
  if (allTextToggle->IsOn()) {
    list = Corvane::Keys::Instance()->All();
  } else {
    std::istringstream lines(keys);
    for (std::string key; std::getline(lines, key);) list.push_back(key);
  }
  const int page = engine::ToInt(rangeSlider->Value()), pages = engine::ToInt(rangeSlider->MaxValue());
  if (page < 1) return list;
  const auto count = static_cast<int>(list.size());
  const int first = (page - 1) * count / pages;
  const int last = std::min(count, first + (count + pages - 1) / pages + 1);
  return {list.begin() + first, list.begin() + last};
}

void LocalizerTest::OnLanguageChanged(SystemLanguage /*language*/) {
  if (spawnTextToggle->IsOn()) SpawnTexts();
}

void LocalizerTest::SpawnTexts() {
  auto watch = BeginStopwatch(Speaking() + " language change");
  TextChars.clear();
  DestroyChildren(*textParent);
  const std::vector<std::string> list = KeyList();
  for (const std::string& key : list) {
    SpawnText(key, {0, 0, 1, 1});
    SpawnText(key, {0, 1, 0, 1});
    UntestedKeys.erase(key);
  }
  TextCount = 2 * static_cast<std::int32_t>(list.size());
  LastMS = watch.StopAndPrint();
  ShowResults();
}

void LocalizerTest::SpawnText(const std::string& key, const engine::Color& color) {
  const std::string words = T::Say(key);
  const float size = std::trunc(fontSizeSlider->Value());
  auto* text = engine::Spawn(key, textParent.Get())->Add<Text>();
  RectTransform::Need(text->Owner()).SetSize(1, size + 5);
  text->SetFont(font);
  text->SetFontSize(size);
  text->SetColor(color);
  text->SetWraps(false);
  text->hitTarget = false;
  text->SetReadsMarkup(true);
  text->SetText(words);
  for (const char32_t letter : engine::ToCharacters(words)) TextChars.insert(letter);
}

// ---- finding

void LocalizerTest::OnAccessPressed() {
  const std::vector<std::string> list = KeyList();
  const bool isOneKey = accessToggle_OneKey->IsOn();
  const int count = isOneKey ? 100 * static_cast<int>(list.size()) : 100;
  auto watch = BeginStopwatch(Speaking() + " access keys");
  for (int i = 0; i < count; ++i) {
    const bool isWritten =
        accessToggle_SetText->IsOn() && (!accessToggle_SetAtLast->IsOn() || i == count - 1);
    if (isOneKey) {
      Access(ElbrinExtra::GetRandom(list), isWritten);
    } else {
      for (const std::string& key : list) Access(key, isWritten);
    }
  }
  AccessMS = watch.StopAndPrint();
  ShowResults();
}

void LocalizerTest::Access(const std::string& key, bool isWritten) const {
  const std::string words = T::Say(key);
  if (!isWritten) return;
  accessText->SetText(words);
  if (accessTextTMP) accessTextTMP->SetText(words);
}

void LocalizerTest::ShowResults() const {
  infos->SetText(engine::Format("{0} texts, {1} distinct chars, {2}ms, seen all keys {3}, access time {4}ms",
                                TextCount, static_cast<std::int32_t>(TextChars.size()), LastMS,
                                UntestedKeys.empty(), AccessMS));
}
