#pragma once
#include <string>

#include "engine/canvas/Selectable.h"
#include "engine/reflect/WiredEvent.h"

namespace engine {

class Text;

enum class InputContent : std::uint8_t { Any, WholeNumber, Number, Password };
DESCRIBED_ENUM(InputContent, Any, WholeNumber, Number, Password)

/// A text that the player writes. It listens to the keys from a tap on it until one elsewhere.
class InputField final : public Selectable, public IPointerClickHandler {
  DESCRIBED(InputField, engine::Selectable)
 public:
  Ref<engine::Text> label;   // shows the text
  Ref<Graphic> placeholder;  // is seen while there is none
  Ref<Graphic> caret;        // a thin child of the label's object
  InputContent kind = InputContent::Any;
  std::int32_t characterLimit = 0;  // 0: none
  bool multiLine = false;
  WiredEvent<std::string> onValueChanged;
  WiredEvent<std::string> onEndEdit;  // also when the player taps elsewhere
  WiredEvent<std::string> onSubmit;   // Enter

  const std::string& Text() const { return text_; }
  void SetText(const std::string& text);
  bool IsFocused() const { return isFocused_; }
  void Focus();
  void Leave();

  void OnPointerClick(const PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  bool Accepts(char32_t character, const std::u32string& text, std::size_t caret) const;
  void Insert(const std::u32string& typed);
  void Replace(std::u32string text, std::size_t caret);
  void Show();

  std::string text_;
  std::size_t caret_ = 0;
  bool isFocused_ = false;
  double focusedAt_ = 0;
};

}  // namespace engine
