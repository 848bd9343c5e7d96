#pragma once
#include "engine/reflect/Type.h"
#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"

namespace engine {

/// Shows a sprite in the world. It faces backwards from its object, as if that were a camera's view of it.
class SpriteRenderer final : public Renderer {
  DESCRIBED(SpriteRenderer, engine::Renderer)
 public:
  Sprite* GetSprite() const { return sprite_.Get(); }
  void SetSprite(Ref<Sprite> sprite) { Change(sprite_, sprite); }
  Color GetColor() const { return color_; }
  void SetColor(const Color& color) { Change(color_, color); }
  bool FlipX() const { return flipX_; }
  void SetFlipX(bool flip) { Change(flipX_, flip); }
  bool FlipY() const { return flipY_; }
  void SetFlipY(bool flip) { Change(flipY_, flip); }
  /// In units; that of the sprite unless it was set.
  glm::vec2 Size() const;
  void SetSize(glm::vec2 size) { Change(size_, size); }

  Bounds WorldBounds() const override;

 protected:
  void Collect(std::vector<Part>& parts) const override;
  const Material& PlainMaterial() const override;

 private:
  glm::mat4 Place() const;

  Ref<Sprite> sprite_;
  Color color_;
  glm::vec2 size_{0};
  bool flipX_ = false, flipY_ = false;
};

}  // namespace engine
