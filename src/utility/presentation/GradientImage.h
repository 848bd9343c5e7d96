#pragma once
#include <array>

#include "engine/canvas/Graphic.h"
#include "engine/render/Sprite.h"

namespace ElbrinExtra {

/// One colour that becomes another across its rectangle, or a colour for each corner; on a sprite, if it has
/// one.
class GradientImage : public engine::Graphic {
  DESCRIBED(GradientImage, engine::Graphic)
 public:
  struct ConfigBase {
    DESCRIBED(ConfigBase)

    enum class Type : std::int32_t { Gradient = 0, Corners = 1 };
    friend DESCRIBED_ENUM(Type, Gradient, Corners);

    Type type = Type::Gradient;
    engine::Color color1, color2;
    float angle = 0;  // degrees, to the first colour: 0 is up, 90 to the left
    engine::Color colorBottomLeft, colorTopLeft, colorTopRight, colorBottomRight;

    /// In the order of the four above.
    std::array<engine::Color, 4> CornerColors() const;
  };

  const ConfigBase& Config() const { return config_; }
  void SetConfig(const ConfigBase& config);
  engine::Sprite* GetSprite() const { return sprite_.Get(); }
  void SetSprite(engine::Ref<engine::Sprite> sprite) { Change(sprite_, sprite); }

  void Draw(engine::Pen& pen) override;

 private:
  engine::Ref<engine::Sprite> sprite_;
  ConfigBase config_;
};

}  // namespace ElbrinExtra
