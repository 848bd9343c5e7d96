#include "utility/presentation/GradientImage.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "utility/presentation/PictureExtensions.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(GradientImage::ConfigBase) {
  using Self = GradientImage::ConfigBase;
  type.Field<&Self::type>("type");
  type.Field<&Self::color1>("color1");
  type.Field<&Self::color2>("color2");
  type.Field<&Self::angle>("angle");
  type.Field<&Self::colorBottomLeft>("colorBottomLeft");
  type.Field<&Self::colorTopLeft>("colorTopLeft");
  type.Field<&Self::colorTopRight>("colorTopRight");
  type.Field<&Self::colorBottomRight>("colorBottomRight");
}

DESCRIBE(GradientImage) {
  type.Property<&GradientImage::GetSprite, &GradientImage::SetSprite>("sprite").Stored();
  type.Field<&GradientImage::config_>("config");
}

std::array<Color, 4> GradientImage::ConfigBase::CornerColors() const {
  if (type == Type::Corners) return {colorBottomLeft, colorTopLeft, colorTopRight, colorBottomRight};
  constexpr std::array<float, 4> kDirections{135, 45, -45, -135};
  std::array<float, 4> away;
  std::transform(kDirections.begin(), kDirections.end(), away.begin(),
                 [this](float direction) { return std::abs(std::remainder(direction - angle, 360.0f)); });
  const auto [near, far] = std::minmax_element(away.begin(), away.end());
  std::array<Color, 4> colors;
  for (std::size_t i = 0; i < colors.size(); ++i) {
    const float t = InverseLerp(*near, *far, away[i]);
    const auto mix = [t](float a, float b) { return a + (b - a) * t; };
    colors[i] = {mix(color1.r, color2.r), mix(color1.g, color2.g), mix(color1.b, color2.b),
                 mix(color1.a, color2.a)};
  }
  return colors;
}

void GradientImage::SetConfig(const ConfigBase& config) {
  config_ = config;
  Changed();
}

void GradientImage::Draw(Pen& pen) {
  const Rect box = Rectangle().OwnRect();
  const Rect picture = sprite_ ? ObjectExtensions::LocalTextureRect(*sprite_) : Rect{0, 0, 1, 1};
  const std::array<Color, 4> colors = config_.CornerColors();
  const auto corner = [&](std::size_t i, float x, float y) {
    const glm::vec2 at(x, y);
    return DrawnVertex{box.Position() + box.Size() * at, ToColor32(colors[i] * GetColor()),
                       picture.Position() + picture.Size() * at};
  };
  const DrawnVertex corners[] = {corner(0, 0, 0), corner(1, 0, 1), corner(2, 1, 1), corner(3, 1, 0)};
  constexpr std::uint32_t kTriangles[] = {0, 1, 2, 0, 2, 3};
  pen.Triangles(corners, kTriangles, sprite_ ? sprite_->GetTexture() : nullptr);
}

}  // namespace ElbrinExtra
