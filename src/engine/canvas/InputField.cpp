/*
 * Keeps a text as UTF-8 and the place of the caret as a number of characters, and edits it while
 * the field has the focus. OnFrame reads the typed characters and the struck keys; typed ones pass
 * through Accepts in Insert, and changes end in Replace, which stores the text, shows it and tells
 * the listeners. Show brings the label, the placeholder and the caret in line with that state. The
 * focus hangs on the selection of the event system: once the object is no longer selected, the
 * next frame ends the edit.
 */
#include "engine/canvas/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/EventSystem.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextLayout.h"
#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Unicode.h"
#include "engine/time/FrameTime.h"

namespace engine {

DESCRIBE(InputField) {
  type.Field<&InputField::label>("label");
  type.Field<&InputField::placeholder>("placeholder");
  type.Field<&InputField::caret>("caret");
  type.Field<&InputField::kind>("kind");
  type.Field<&InputField::characterLimit>("characterLimit");
  type.Field<&InputField::multiLine>("multiLine");
  type.Field<&InputField::onValueChanged>("onValueChanged");
  type.Field<&InputField::onEndEdit>("onEndEdit");
  type.Field<&InputField::onSubmit>("onSubmit");
  type.Property<&InputField::Text, &InputField::SetText>("text").Stored();
}

// Takes the text as it is: kind and limit hold for typed characters alone. A field that is not
// active and enabled changes silently.
void InputField::SetText(const std::string& text) {
  if (text == text_) return;
  text_ = text;
  // Counted in characters, not bytes: an é takes two bytes in UTF-8 but is one step for the caret.
  caret_ = ToCharacters(text).size();
  Show();
  if (IsActiveAndEnabled()) onValueChanged(text_);
}

void InputField::Focus() {
  if (isFocused_ || !IsInteractable()) return;
  isFocused_ = true;
  focusedAt_ = Time().realNow;
  // OnFrame leaves a field that is not selected, so the focus would not outlast a frame without
  // this.
  EventSystem::Current().Select(&Owner());
  Refresh();
  Show();
}

void InputField::Leave() {
  if (!isFocused_) return;
  // Cleared before the rest, so that a listener of onEndEdit that calls Leave again returns at
  // once.
  isFocused_ = false;
  // If something else has been selected meanwhile, that selection must stay.
  if (IsSelected()) EventSystem::Current().Select(nullptr);
  Refresh();
  Show();
  onEndEdit(text_);
}

void InputField::OnPointerClick(const PointerEvent& event) {
  Focus();
  const Canvas* canvas = Canvas::Of(Owner());
  // Focus refuses a field that is not interactable, so its outcome is checked here.
  if (!isFocused_ || !label || !canvas) return;
  if (const auto point = canvas->ToLocal(event.position, label->Owner())) {
    const glm::vec2 origin = label->LinesOrigin();
    // The lines count y downwards from their origin, the rectangle upwards: with the origin at 0,
    // 20 a tap at 15, 5 becomes 15, 15.
    caret_ = std::min(label->Lines().Nearest({point->x - origin.x, origin.y - point->y}),
                      ToCharacters(text_).size());
    Show();
  }
}

void InputField::OnEnable() {
  Selectable::OnEnable();
  caret_ = ToCharacters(text_).size();
  Show();
}

void InputField::OnDisable() {
  // The edit ends, with its event, before the base class is disabled.
  Leave();
  Selectable::OnDisable();
}

void InputField::OnFrame() {
  if (!isFocused_) return;
  if (!IsSelected()) return Leave();
  const Input& input = Input::Current();
  if (!input.Typed().empty()) Insert(ToCharacters(input.Typed()));
  // Read after Insert, which may have replaced the text and moved the caret.
  std::u32string text = ToCharacters(text_);
  if (input.IsStruck(Key::Backspace) && caret_ > 0) {
    text.erase(caret_ - 1, 1);
    Replace(text, caret_ - 1);
  }
  if (input.IsStruck(Key::Delete) && caret_ < text.size()) {
    text.erase(caret_, 1);
    Replace(text, caret_);
  }
  std::size_t caret = caret_;
  if (input.IsStruck(Key::Left) && caret > 0) --caret;
  if (input.IsStruck(Key::Right) && caret < text.size()) ++caret;
  if (input.WentDown(Key::Home)) caret = 0;
  if (input.WentDown(Key::End)) caret = text.size();
  // A move restarts the blinking, so the caret is visible while it travels.
  if (caret != caret_) focusedAt_ = Time().realNow;
  caret_ = caret;
  if (input.WentDown(Key::Enter)) {
    if (multiLine) {
      // Goes through Insert, so a line break counts towards the character limit as well.
      Insert(U"\n");
    } else {
      // Leaving first gives the listeners a fixed order: onEndEdit, then onSubmit.
      Leave();
      onSubmit(text_);
      return;
    }
  }
  // Needed in frames without input too, because the caret blinks.
  Show();
}

bool InputField::Accepts(char32_t character, const std::u32string& text, std::size_t caret) const {
  if (characterLimit > 0 && text.size() >= static_cast<std::size_t>(characterLimit)) return false;
  // Asked before the control characters are refused, since a line break is one of them.
  if (character == '\n') return multiLine;
  if (character < ' ' || character == 0x7f) return false;
  if (kind != InputContent::WholeNumber && kind != InputContent::Number) return true;
  // Nothing goes in front of a minus sign: a 5 there would turn -3 into 5-3. This also rules out a
  // second minus.
  if (caret == 0 && text.starts_with(U'-')) return false;
  if (character >= '0' && character <= '9') return true;
  if (character == '-') return caret == 0;
  // One point at most, and not in whole numbers. A lone minus or point passes while typing, so
  // listeners can't take the text for a finished number.
  return kind == InputContent::Number && character == '.' && text.find(U'.') == std::u32string::npos;
}

void InputField::Insert(const std::u32string& typed) {
  std::u32string text = ToCharacters(text_);
  std::size_t caret = caret_;
  for (const char32_t character : typed) {
    // Each character is checked against the text as it has grown so far. What does not fit is
    // skipped and the rest goes in: 1a2 in an empty number field gives 12.
    if (!Accepts(character, text, caret)) continue;
    text.insert(caret++, 1, character);
  }
  Replace(text, caret);
}

void InputField::Replace(std::u32string text, std::size_t caret) {
  std::string now = ToUtf8(text);
  caret_ = caret;
  focusedAt_ = Time().realNow;
  // The caret has moved and its blinking has restarted by now, but without a change in the text no
  // event goes out.
  if (now == text_) return;
  text_ = std::move(now);
  Show();
  onValueChanged(text_);
}

void InputField::Show() {
  if (label) {
    // One star for each character, so that caret positions in the label match those in the text.
    label->SetText(kind == InputContent::Password ? std::string(ToCharacters(text_).size(), '*') : text_);
  }
  if (placeholder) placeholder->Owner().SetActive(text_.empty());
  if (!caret) return;
  // Visible in the first half of each second since the last edit or move: at 2.3 seconds it shows,
  // at 2.7 it does not.
  const bool isSeen = isFocused_ && std::fmod(Time().realNow - focusedAt_, 1.0) < 0.5;
  caret->Owner().SetActive(isSeen);
  if (!isSeen || !label) return;
  // Measured on the label's lines, so the label must have its new text before this. y is turned
  // round again, and the caret is raised by 0.35 of the font size, 7 at size 20.
  const glm::vec2 place = label->Lines().CaretAt(caret_), origin = label->LinesOrigin();
  caret->Owner().SetLocalPosition({origin.x + place.x, origin.y - place.y + label->FontSize() * 0.35f, 0});
}

}  // namespace engine
