/*
 * Shows a panel, a sprite on top of it, or a plain coloured area when there is neither. Draw
 * settles which panel counts, draws it, then narrows the box by the padding, the pressed lip and
 * the sprite's shape before it hands over by type to a helper. Straight fills are cut as
 * rectangles in FilledPart, round ones by a slice set on the pen. A new sprite marks the layout
 * besides asking for a new drawing, because the sprite's size is what WantedSize reports.
 */
#include "engine/canvas/Image.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/canvas/PanelStyle.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"

namespace engine {

DESCRIBE(Image) {
  type.Property<&Image::GetSprite, &Image::SetSprite>("sprite").Stored();
  type.Property<&Image::GetPanel, &Image::SetPanel>("panel").Stored();
  type.Property<&Image::DisabledPanel, &Image::SetDisabledPanel>("disabledPanel").Stored();
  type.Property<&Image::Padding, &Image::SetPadding>("padding").Stored();
  type.Property<&Image::Type, &Image::SetType>("type").Stored();
  type.Property<&Image::FillAmount, &Image::SetFillAmount>("fillAmount").Stored();
  type.Property<&Image::GetFillDirection, &Image::SetFillDirection>("fillDirection").Stored();
}

namespace {

// DrawTiled shows nothing above this count: a sprite of 1 by 1 in a box of 100 by 100 would need
// 10000 pictures.
constexpr float kMostTiles = 4096;

/// The part of a box, or of a picture, that is filled.
Rect FilledPart(const Rect& whole, float amount, FillDirection direction) {
  // The slice that CutRound sets on the pen does the cutting here, so the rectangle stays whole.
  if (direction == FillDirection::Round) return whole;
  Rect part = whole;
  const bool isAcross = direction == FillDirection::Right || direction == FillDirection::Left;
  (isAcross ? part.width : part.height) *= amount;
  // Right and Up grow from the low edge and keep their origin. Left and Down grow from the far
  // edge: a quarter of a box from 0 to 100 filled to the left is 25 wide and begins at 75.
  if (direction == FillDirection::Left) part.x = whole.xMax() - part.width;
  if (direction == FillDirection::Down) part.y = whole.yMax() - part.height;
  return part;
}

}  // namespace

void Image::SetSprite(Ref<Sprite> sprite) {
  if (sprite == sprite_) return;
  sprite_ = sprite;
  OnSpriteChanged();
}

// Reached from SetSprite and from the sprite's own event, which Draw connects. Either way the size
// may be another one, so the rectangles above have to be measured again too.
void Image::OnSpriteChanged() {
  Changed();
  Layout::Mark(*this);
}

// Clamped before the comparison, so 1.5 on a full image counts as no change.
void Image::SetFillAmount(float amount) { Change(fillAmount_, Clamp01(amount)); }

LayoutSize Image::WantedSize(int axis) {
  const Sprite* sprite = sprite_.Get();
  if (!sprite) return {};
  // The padding runs left, top, right, bottom, so axis and axis + 2 are opposite sides: a sprite
  // 64 wide with 8 on both sides prefers 80. The least size of 0 lets a group squeeze it, and -1
  // is no opinion on spare room.
  return {0, sprite->Size()[axis] + padding_[axis] + padding_[axis + 2], -1};
}

void Image::Draw(Pen& pen) {
  const Sprite* sprite = sprite_.Get();
  if (Event<>* changed = sprite ? sprite->Changed() : nullptr) changed->Set<&Image::OnSpriteChanged>(this);
  // A disabled image without a disabled panel keeps its usual one.
  const PanelStyle* panel = isDisabled_ && disabledPanel_ ? disabledPanel_.Get() : panel_.Get();
  Rect box = Rectangle().OwnRect();
  // Without a sprite the round fill cuts the panel or the plain area. With one, DrawFilled sets
  // the slice after the panel is drawn, so that the panel stays whole.
  if (!sprite) CutRound(pen);
  if (panel) {
    // The fill and the colour belong to the sprite if there is one. The panel is then drawn whole
    // and white, and takes over just the alpha, so that both fade together.
    panel->Draw(pen,
                type_ == ImageType::Filled && !sprite ? FilledPart(box, fillAmount_, fillDirection_) : box,
                sprite ? Color{1, 1, 1, GetColor().a} : GetColor(), isPressed_);
  }
  if (!sprite) {
    if (!panel)
      pen.Panel(FilledPart(box, fillAmount_, fillDirection_), {.top = GetColor(), .bottom = GetColor()});
    return;
  }
  // y runs upwards, so the bottom padding moves the origin. A box of 100 by 50 at 0, 0 with
  // padding 10, 5, 10, 15 becomes 80 by 30 at 10, 15.
  box = {box.x + padding_.x, box.y + padding_.w, box.width - padding_.x - padding_.z,
         box.height - padding_.y - padding_.w};
  // The sprite sinks with the pressed panel by the height of its lip.
  if (panel && isPressed_) box.y -= panel->lip;
  // The smaller of the two ratios fits the drawing in without distortion, and it is centred: 100
  // by 50 in a box of 200 by 200 is scaled by 2 to 200 by 100 and starts 50 up.
  if (sprite->Drawing() && (type_ == ImageType::Plain || type_ == ImageType::Filled)) {
    const glm::vec2 size = sprite->Size();
    const float scale = std::min(box.width / size.x, box.height / size.y);
    const glm::vec2 shown = size * scale, from = box.Center() - shown * 0.5f;
    box = {from.x, from.y, shown.x, shown.y};
  }
  switch (type_) {
    case ImageType::Plain:
      return pen.Picture(*sprite, box, GetColor(), box.Size());
    case ImageType::Sliced:
      return DrawSliced(pen, *sprite, box);
    case ImageType::Tiled:
      return DrawTiled(pen, *sprite, box);
    case ImageType::Filled:
      return DrawFilled(pen, *sprite, box);
  }
}

void Image::CutRound(Pen& pen) const {
  if (type_ == ImageType::Filled && fillDirection_ == FillDirection::Round) pen.SetSlice(fillAmount_);
}

void Image::DrawSliced(Pen& pen, const Sprite& sprite, const Rect& box) {
  const glm::vec2 size = sprite.Size();
  const glm::vec4 border = sprite.border;  // left, bottom, right, top
  // Too small a box squeezes the borders.
  const float fitX = std::min(1.0f, box.width / std::max(border.x + border.z, 0.001f));
  // Borders of 20 and 20 in a box 30 high shrink by 0.75 to 15 each, and nothing is left for the
  // middle. The 0.001 keeps a sprite without borders from dividing by zero.
  const float fitY = std::min(1.0f, box.height / std::max(border.y + border.w, 0.001f));
  const float x[] = {box.x, box.x + border.x * fitX, box.xMax() - border.z * fitX, box.xMax()};
  const float y[] = {box.y, box.y + border.y * fitY, box.yMax() - border.w * fitY, box.yMax()};
  // Shares of the sprite, taken from the unsqueezed borders: a squeezed corner still shows its
  // whole part of the picture. A left border of 20 on a sprite 80 wide ends at 0.25.
  const float u[] = {0, border.x / size.x, 1 - border.z / size.x, 1};
  const float v[] = {0, border.y / size.y, 1 - border.w / size.y, 1};
  // Nine pieces from the lower left. Corners keep the border size, edges stretch along one axis
  // and the middle along both.
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      pen.Picture(sprite, Rect::Between({x[column], y[row]}, {x[column + 1], y[row + 1]}), GetColor(), size,
                  Rect::Between({u[column], v[row]}, {u[column + 1], v[row + 1]}));
    }
  }
}

void Image::DrawTiled(Pen& pen, const Sprite& sprite, const Rect& box) {
  const glm::vec2 size = sprite.Size();
  // A size of zero would keep the loops below from advancing, so it is ruled out first, which also
  // makes the divisions possible.
  if (size.x <= 0 || size.y <= 0 || box.width / size.x * (box.height / size.y) > kMostTiles) return;
  for (float y = 0; y < box.height; y += size.y) {
    for (float x = 0; x < box.width; x += size.x) {
      // The last column and row are cut, not squeezed: a sprite 40 wide in a box of 100 gives 40,
      // 40 and 20, and the last one shows the left half of the picture.
      const glm::vec2 shown = glm::min(size, box.Size() - glm::vec2(x, y));
      pen.Picture(sprite, {box.x + x, box.y + y, shown.x, shown.y}, GetColor(), size,
                  {0, 0, shown.x / size.x, shown.y / size.y});
    }
  }
}

void Image::DrawFilled(Pen& pen, const Sprite& sprite, const Rect& box) {
  CutRound(pen);
  // Box and picture are cut by the same share, so a growing amount uncovers the sprite instead of
  // stretching it.
  pen.Picture(sprite, FilledPart(box, fillAmount_, fillDirection_), GetColor(), box.Size(),
              FilledPart({0, 0, 1, 1}, fillAmount_, fillDirection_));
}

}  // namespace engine
