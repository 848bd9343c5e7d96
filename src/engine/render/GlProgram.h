#pragma once
#include <epoxy/gl.h>

#include <string>

namespace engine {

/// A pair of shaders, ready to draw. All programs share the block of values that hold for a whole picture.
class GlProgram {
 public:
  /// `defines` are names that both texts can test for. Throws what the compiler says.
  GlProgram(const std::string& vertex, const std::string& fragment, const std::string& defines = {});
  ~GlProgram() { glDeleteProgram(name_); }
  GlProgram(const GlProgram&) = delete;
  GlProgram& operator=(const GlProgram&) = delete;

  void Use() const { glUseProgram(name_); }
  GLint Uniform(const char* name) const { return glGetUniformLocation(name_, name); }

 private:
  GLuint name_;
};

}  // namespace engine
