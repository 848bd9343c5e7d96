#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/SystemLanguage.h"

namespace engine {
class Font;
class Slider;
class Text;
class Toggle;
}  // namespace engine

/// Writes the game's texts in each language, and measures how long that takes and how long finding them does.
class LocalizerTest : public engine::Component {
  DESCRIBED(LocalizerTest, engine::Component)

 public:
  engine::Ref<engine::SceneObject> buttonParent, textParent;  // of the languages and the texts
  std::string keys;                                           // one in each line
  engine::Ref<engine::Font> font;
  engine::Ref<engine::Text> infos;              // says what came out
  engine::Ref<engine::Toggle> spawnTextToggle;  // writes them again when the language changes
  engine::Ref<engine::Toggle> allTextToggle;    // all that the game has, in place of `keys`
  engine::Ref<engine::Slider> rangeSlider;      // a page of them; 0 for all
  engine::Ref<engine::Slider> fontSizeSlider;
  engine::Ref<engine::Text> accessText, accessTextTMP;  // what was found is written here ...
  engine::Ref<engine::Toggle> accessToggle_SetText;     // ... if this is on
  engine::Ref<engine::Toggle> accessToggle_OneKey;      // one by chance each time, not all
  engine::Ref<engine::Toggle> accessToggle_SetAtLast;   // only the last one is written

  std::int64_t AccessMS = 0, LastMS = 0;
  std::int32_t TextCount = 0;
  std::set<char32_t> TextChars;
  std::set<std::string> UntestedKeys;

  std::vector<std::string> KeyList() const;
  void OnResetPressed();
  void OnAccessPressed();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void MakeButtons();
  void OnLanguageChanged(Corvane::SystemLanguage language);
  void SpawnTexts();
  void SpawnText(const std::string& key, const engine::Color& color);
  void Access(const std::string& key, bool isWritten) const;
  void ShowResults() const;
};
