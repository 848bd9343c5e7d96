#pragma once
#include <epoxy/gl.h>

#include <glm/vec2.hpp>

#include "engine/base/Color.h"
#include "engine/render/GlProgram.h"

namespace engine {

/// What a camera sees of all that stands still, kept in the light and in the shade of what moves.
class RestingPicture {
 public:
  RestingPicture();
  ~RestingPicture();
  RestingPicture(const RestingPicture&) = delete;
  RestingPicture& operator=(const RestingPicture&) = delete;

  /// Empties it. What is drawn next belongs to it.
  void Begin(glm::ivec2 size, const Color& background);
  /// Fills the target that is bound, with depth. The shadows are those of what moves.
  void Show(GLuint shadows, int samples) const;

 private:
  void Free();

  enum Part { kLit, kShaded, kSunPlace, kDepth, kParts };
  GLuint parts_[kParts] = {}, target_ = 0, layout_ = 0;
  glm::ivec2 size_{0};
  GlProgram program_;
};

}  // namespace engine
