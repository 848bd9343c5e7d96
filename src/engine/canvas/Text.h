#pragma once
#include <memory>
#include <string>

#include "engine/canvas/Align.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"

namespace engine {

class Font;
class TextLayout;
struct StyledText;
struct TextStyle;

/// Shows a text. By itself it catches no touches.
class Text : public Graphic, public ILayoutElement {
  DESCRIBED(Text, engine::Graphic, engine::ILayoutElement)
 public:
  Text();
  ~Text() override;

  const std::string& GetText() const { return text_; }
  void SetText(const std::string& text) { Rewrite(text_, text); }
  Font* GetFont() const;
  void SetFont(Ref<Font> font) { Rewrite(font_, font); }
  float FontSize() const { return fontSize_; }
  void SetFontSize(float size) { Rewrite(fontSize_, size); }
  /// Whether `<color>`, `<size>`, `<b>` and `<i>` are marks.
  bool ReadsMarkup() const { return readsMarkup_; }
  void SetReadsMarkup(bool reads) { Rewrite(readsMarkup_, reads); }

  Align Alignment() const { return alignment_; }
  void SetAlignment(Align alignment) { Rewrite(alignment_, alignment); }
  /// Whether it goes on in another line where the rectangle ends.
  bool Wraps() const { return wraps_; }
  void SetWraps(bool wraps) { Rewrite(wraps_, wraps); }
  float LineSpacing() const { return lineSpacing_; }
  void SetLineSpacing(float spacing) { Rewrite(lineSpacing_, spacing); }
  /// Above 0, letters shrink down to that size until the text fits into the rectangle, with whole words.
  float BestFitSize() const { return bestFitSize_; }
  void SetBestFitSize(float smallest) { Rewrite(bestFitSize_, smallest); }
  /// The width of a rim around the letters.
  float Outline() const { return outline_; }
  void SetOutline(float width) { Change(outline_, width); }
  Color OutlineColor() const { return outlineColor_; }
  void SetOutlineColor(const Color& color) { Change(outlineColor_, color); }

  /// Of the text in one line.
  float PreferredWidth();
  /// In the width that the rectangle has now.
  float PreferredHeight();
  /// The size that letters have after fitting.
  float ShownSize();

  LayoutSize WantedSize(int axis) override;
  void Draw(Pen& pen) override;

  /// The lines as they are shown, and where the upper left corner of their space lies in the rectangle.
  const TextLayout& Lines();
  glm::vec2 LinesOrigin();

 protected:
  template <class T> void Rewrite(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Rewritten();
  }
  /// The letters, or their places, are others.
  void Rewritten();
  virtual StyledText Styled() const;
  TextStyle PlainStyle() const;

 private:
  TextLayout& Shaped();

  std::string text_;
  Ref<Font> font_;
  float fontSize_ = 28, lineSpacing_ = 1, bestFitSize_ = 0, outline_ = 0;
  Color outlineColor_{0, 0, 0, 1};
  Align alignment_ = Align::Left;
  bool wraps_ = true, readsMarkup_ = false;

  std::unique_ptr<TextLayout> layout_;
  bool isShaped_ = false;
  glm::vec2 arrangedFor_{-1};  // the size of the rectangle
  float scale_ = 1;            // after fitting
};

}  // namespace engine
