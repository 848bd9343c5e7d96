#include "engine/render/RestingPicture.h"

#include "engine/render/Shaders.h"

namespace engine {

RestingPicture::RestingPicture()
    : program_(shaders::kScreenVertex, std::string(shaders::kSunlight).append(shaders::kRestingFragment)) {
  glGenVertexArrays(1, &layout_);
  program_.Use();
  int unit = 0;
  for (const char* name : {"lit", "shaded", "sunPlace", "depth", "shadows"}) {
    glUniform1i(program_.Uniform(name), unit++);
  }
  glUniform2f(program_.Uniform("part"), 1, 1);
}

RestingPicture::~RestingPicture() {
  Free();
  glDeleteVertexArrays(1, &layout_);
}

void RestingPicture::Free() {
  glDeleteTextures(kParts, parts_);
  glDeleteFramebuffers(1, &target_);
}

void RestingPicture::Begin(glm::ivec2 size, const Color& background) {
  if (size != size_) {
    Free();
    size_ = size;
    glGenFramebuffers(1, &target_);
    glBindFramebuffer(GL_FRAMEBUFFER, target_);
    glGenTextures(kParts, parts_);
    glActiveTexture(GL_TEXTURE0);
    const auto attach = [this](Part part, GLenum place, GLint format, GLenum layout, GLenum type) {
      glBindTexture(GL_TEXTURE_2D, parts_[part]);
      glTexImage2D(GL_TEXTURE_2D, 0, format, size_.x, size_.y, 0, layout, type, nullptr);
      glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
      glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
      glFramebufferTexture2D(GL_FRAMEBUFFER, place, GL_TEXTURE_2D, parts_[part], 0);
    };
    attach(kLit, GL_COLOR_ATTACHMENT0, GL_RGBA16F, GL_RGBA, GL_HALF_FLOAT);
    attach(kShaded, GL_COLOR_ATTACHMENT1, GL_RGBA16F, GL_RGBA, GL_HALF_FLOAT);
    attach(kSunPlace, GL_COLOR_ATTACHMENT2, GL_RGBA16, GL_RGBA, GL_UNSIGNED_SHORT);
    attach(kDepth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT);
    constexpr GLenum places[] = {GL_COLOR_ATTACHMENT0, GL_COLOR_ATTACHMENT1, GL_COLOR_ATTACHMENT2};
    glDrawBuffers(3, places);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, target_);
  glViewport(0, 0, size.x, size.y);
  glDepthMask(GL_TRUE);
  const float color[] = {background.r, background.g, background.b, background.a}, none[4] = {}, far = 1;
  glClearBufferfv(GL_COLOR, kLit, color);
  glClearBufferfv(GL_COLOR, kShaded, color);
  glClearBufferfv(GL_COLOR, kSunPlace, none);
  glClearBufferfv(GL_DEPTH, 0, &far);
}

void RestingPicture::Show(GLuint shadows, int samples) const {
  for (int unit = 0; unit <= kParts; ++unit) {
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
    glBindTexture(GL_TEXTURE_2D, unit < kParts ? parts_[unit] : shadows);
  }
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_ALWAYS);
  glDepthMask(GL_TRUE);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);
  program_.Use();
  glUniform1i(program_.Uniform("samples"), samples);
  glBindVertexArray(layout_);
  glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

}  // namespace engine
