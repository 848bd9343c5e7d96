#pragma once
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"

namespace engine {

class PanelStyle;
class Sprite;

enum class ImageType : std::uint8_t {
  Plain,   // the whole sprite on the whole rectangle; a drawing keeps its shape
  Sliced,  // the borders of the sprite keep their size
  Tiled,   // repeated at its own size
  Filled   // a part of it, as much as the fill amount says
};
DESCRIBED_ENUM(ImageType, Plain, Sliced, Tiled, Filled)

enum class FillDirection : std::uint8_t {
  Right,
  Left,
  Up,
  Down,
  Round  // clockwise from the top
};
DESCRIBED_ENUM(FillDirection, Right, Left, Up, Down, Round)

/// Shows a panel, and a sprite on it. With neither it is a plain area of its colour.
class Image final : public Graphic, public ILayoutElement {
  DESCRIBED(Image, engine::Graphic, engine::ILayoutElement)
 public:
  Sprite* GetSprite() const { return sprite_.Get(); }
  void SetSprite(Ref<Sprite> sprite);
  PanelStyle* GetPanel() const { return panel_.Get(); }
  void SetPanel(Ref<PanelStyle> panel) { Change(panel_, panel); }
  /// What takes the panel's place on a control that does not work now.
  PanelStyle* DisabledPanel() const { return disabledPanel_.Get(); }
  void SetDisabledPanel(Ref<PanelStyle> panel) { Change(disabledPanel_, panel); }
  /// Room between the sprite and the edges: left, top, right, bottom.
  glm::vec4 Padding() const { return padding_; }
  void SetPadding(glm::vec4 padding) { Change(padding_, padding); }

  ImageType Type() const { return type_; }
  void SetType(ImageType type) { Change(type_, type); }
  float FillAmount() const { return fillAmount_; }
  void SetFillAmount(float amount);
  FillDirection GetFillDirection() const { return fillDirection_; }
  void SetFillDirection(FillDirection direction) { Change(fillDirection_, direction); }

  /// As a button that a finger holds down: it lies on its lip.
  bool IsPressed() const { return isPressed_; }
  void SetPressed(bool pressed) { Change(isPressed_, pressed); }
  void SetDisabled(bool disabled) { Change(isDisabled_, disabled); }

  void Draw(Pen& pen) override;
  /// The size of the sprite.
  LayoutSize WantedSize(int axis) override;

 private:
  void OnSpriteChanged();
  void CutRound(Pen& pen) const;
  void DrawSliced(Pen& pen, const Sprite& sprite, const Rect& box);
  void DrawTiled(Pen& pen, const Sprite& sprite, const Rect& box);
  void DrawFilled(Pen& pen, const Sprite& sprite, const Rect& box);

  Ref<Sprite> sprite_;
  Ref<PanelStyle> panel_, disabledPanel_;
  glm::vec4 padding_{0};
  ImageType type_ = ImageType::Plain;
  float fillAmount_ = 1;
  FillDirection fillDirection_ = FillDirection::Right;
  bool isPressed_ = false, isDisabled_ = false;
};

}  // namespace engine
