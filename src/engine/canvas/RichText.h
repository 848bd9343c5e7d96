#pragma once
#include "engine/canvas/Text.h"

namespace engine {

class SpriteSet;

/// A text with marks: those of a plain text, `<link=id>`, and `<sprite=0>` from a set of sprites.
class RichText final : public Text {
  DESCRIBED(RichText, engine::Text)
 public:
  RichText() { SetReadsMarkup(true); }
  SpriteSet* Sprites() const;
  void SetSprites(Ref<SpriteSet> sprites);

  /// The identity of the link at a point of the screen; empty for none.
  std::string LinkAt(glm::vec2 screenPoint);

 protected:
  StyledText Styled() const override;

 private:
  Ref<SpriteSet> sprites_;
};

}  // namespace engine
