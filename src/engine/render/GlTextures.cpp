/*
 * Keeps a GL copy of each texture it is asked for and uploads again only when the revision, size
 * or sampling has changed. Bind and BindAsTarget both go through CopyOf, which leaves the copy
 * bound to the active unit. A copy that is drawn on also gets a framebuffer and a depth buffer,
 * and ReadPixels reads from that framebuffer. Sweep drops what belongs to ended textures.
 */
#include "engine/render/GlTextures.h"

namespace engine {

GlTextures::~GlTextures() {
  // This runs before the copies are freed, while ReadPixels still finds their framebuffers.
  for (auto& [slot, texture] : drawn_) {
    if (texture) texture->Forget(*this);  // it takes its pixels along
  }
  for (auto& [slot, copy] : copies_) Free(copy);
  glDeleteTextures(1, &white_);
}

void GlTextures::Free(const Copy& copy) {
  glDeleteTextures(1, &copy.name);
  // The framebuffer and the depth buffer are made together, so one test covers both.
  if (!copy.framebuffer) return;
  glDeleteFramebuffers(1, &copy.framebuffer);
  glDeleteRenderbuffers(1, &copy.depth);
}

void GlTextures::Sweep() {
  std::erase_if(drawn_, [](const auto& entry) { return !entry.second; });
  std::erase_if(copies_, [](const auto& entry) {
    if (entry.second.life.IsAlive()) return false;
    Free(entry.second);
    return true;
  });
}

GlTextures::Copy& GlTextures::CopyOf(const Texture& texture) {
  Copy& copy = copies_[texture.GetLife().slot];
  // A slot may have passed to another texture, so the slot alone does not prove that the copy
  // belongs to this one.
  const bool isSame = copy.life == texture.GetLife();
  if (isSame && copy.revision == texture.Revision() && copy.smooth == texture.smooth &&
      copy.repeat == texture.repeat) {
    glBindTexture(GL_TEXTURE_2D, copy.name);
    return copy;
  }
  // The depth buffer has the size of the copy, so another size drops everything. With the same
  // size the name stays, and a framebuffer that draws on it remains valid.
  if (!isSame || copy.width != texture.Width() || copy.height != texture.Height()) {
    if (copy.name) Free(copy);
    copy = {.life = texture.GetLife(), .width = texture.Width(), .height = texture.Height()};
    glGenTextures(1, &copy.name);
  }
  const std::vector<Color32>& pixels = texture.Pixels();  // may read from this very copy
  glBindTexture(GL_TEXTURE_2D, copy.name);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, copy.width, copy.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
               pixels.data());
  glGenerateMipmap(GL_TEXTURE_2D);
  const GLint wrap = texture.repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, texture.smooth ? GL_LINEAR : GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                  texture.smooth ? GL_LINEAR_MIPMAP_LINEAR : GL_NEAREST);
  copy.revision = texture.Revision();
  copy.smooth = texture.smooth;
  copy.repeat = texture.repeat;
  return copy;
}

void GlTextures::Bind(int unit, const Texture* texture) {
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  if (texture) {
    CopyOf(*texture);
    return;
  }
  if (!white_) {
    glGenTextures(1, &white_);
    glBindTexture(GL_TEXTURE_2D, white_);
    const Color32 pixel;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    // The default filter wants mipmaps, and this texture has none; without this line it would be
    // incomplete and sampled as black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  }
  glBindTexture(GL_TEXTURE_2D, white_);
}

void GlTextures::BindAsTarget(Texture& texture) {
  // CopyOf leaves the texture bound, which the change of its filter further down relies on.
  Copy& copy = CopyOf(texture);
  if (!copy.framebuffer) {
    glGenFramebuffers(1, &copy.framebuffer);
    glGenRenderbuffers(1, &copy.depth);
    glBindRenderbuffer(GL_RENDERBUFFER, copy.depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, copy.width, copy.height);
    glBindFramebuffer(GL_FRAMEBUFFER, copy.framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, copy.name, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, copy.depth);
  }
  // Smaller versions of it would be those of an older picture.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, texture.smooth ? GL_LINEAR : GL_NEAREST);
  glBindFramebuffer(GL_FRAMEBUFFER, copy.framebuffer);
  texture.DrawnBy(*this);
  // The destructor goes through this list to tell the textures that their source ends.
  drawn_[texture.GetLife().slot] = &texture;
}

void GlTextures::ReadPixels(const Texture& texture, std::vector<Color32>& pixels) {
  const auto found = copies_.find(texture.GetLife().slot);
  // A texture that was never a target leaves the pixels as they were.
  if (found == copies_.end() || !found->second.framebuffer) return;
  // The current target is put back afterwards, so reading in the middle of a picture does not
  // redirect what is drawn next. The caller's list must already hold width times height pixels.
  GLint before = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
  glBindFramebuffer(GL_FRAMEBUFFER, found->second.framebuffer);
  glPixelStorei(GL_PACK_ALIGNMENT, 4);
  glReadPixels(0, 0, texture.Width(), texture.Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
}

}  // namespace engine
