/*
 * Builds a GL program from two shader texts: both get the same head, are compiled and attached,
 * then linked, and a failure at either stage is thrown with the driver's log.
 */
#include "engine/render/GlProgram.h"

#include <stdexcept>

#include "engine/render/Shaders.h"

namespace engine {
namespace {

void Compile(GLuint program, GLenum kind, const std::string& text) {
  const GLuint shader = glCreateShader(kind);
  const char* start = text.c_str();
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  GLint works = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &works);
  if (!works) {
    char log[2000] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw std::runtime_error(log);
  }
  glAttachShader(program, shader);
  glDeleteShader(shader);  // with the program
}

}  // namespace

GlProgram::GlProgram(const std::string& vertex, const std::string& fragment, const std::string& defines)
    : name_(glCreateProgram()) {
  // The version line has to come first, as GLSL allows only blanks and comments before it. The
  // defines come next, so the shared block can test them too.
  const std::string head = "#version 330 core\n" + defines + shaders::kFrame;
  Compile(name_, GL_VERTEX_SHADER, head + vertex);
  Compile(name_, GL_FRAGMENT_SHADER, head + fragment);
  glLinkProgram(name_);
  GLint works = 0;
  glGetProgramiv(name_, GL_LINK_STATUS, &works);
  if (!works) {
    char log[2000] = "";
    glGetProgramInfoLog(name_, sizeof log, nullptr, log);
    throw std::runtime_error(log);
  }
  const GLuint block = glGetUniformBlockIndex(name_, "Frame");
  // The index is invalid when the linked program has no active block of that name.
  if (block != GL_INVALID_INDEX) glUniformBlockBinding(name_, block, 0);
}

}  // namespace engine
