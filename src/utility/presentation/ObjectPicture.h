#pragma once
#include <glm/vec3.hpp>

#include "engine/render/Sprite.h"

namespace engine {
class AnimationClip;
class SceneObject;
class Sun;
}  // namespace engine

namespace ElbrinExtra {

/// A picture of a template, taken when it is first shown: at most one in a frame, and again in the light of
/// another world. Only the shapes are seen: nothing of it wakes or works.
class ObjectPicture final : public engine::Sprite {
  DESCRIBED(ObjectPicture, engine::Sprite)
 public:
  engine::Ref<engine::SceneObject> subject;
  glm::vec3 view{28, 38, 0};                // how the camera would be turned that sees it so; degrees
  engine::Ref<engine::AnimationClip> clip;  // in whose pose it stands ...
  float moment = 0;                         // ... after so many seconds
  float size = 320;                         // of its longer side, in units of the interface

  /// How many were asked for and are still to be taken.
  static std::size_t Waiting();

  ObjectPicture();
  ~ObjectPicture() override;

  engine::Event<>* Changed() const override { return &changed_; }
  std::uint32_t Revision() const override { return revision_; }
  /// Null until it was taken. The same holds for the drawing, which asks for that.
  engine::Texture* GetTexture() const override;
  const engine::ScalableImage* Drawing() const override;

 private:
  class Taken;
  class Photographer;
  engine::SceneObject* Pose() const;
  void Take() const;

  mutable engine::Event<> changed_;
  mutable std::unique_ptr<Taken> taken_;
  mutable std::uint32_t revision_ = 0;
  mutable engine::Ref<engine::Sun> light_;  // in which it was taken
};

}  // namespace ElbrinExtra
