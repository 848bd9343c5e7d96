#include "utility/runtime/VectorExtensions.h"

#include "engine/text/Format.h"

namespace Extensions {
namespace {

template <int N> std::string Write(const glm::vec<N, float>& v) {
  std::string text = engine::ToText(v[0], "R");
  for (int i = 1; i < N; ++i) text += '|' + engine::ToText(v[i], "R");
  return text;
}

template <int N> glm::vec<N, float> Read(std::string_view s) {
  glm::vec<N, float> v(0);
  for (int i = 0; i < N; ++i) {
    const std::size_t bar = s.find('|');
    if (bar == s.npos && i < N - 1) return glm::vec<N, float>(0);
    engine::ParseNumber(s.substr(0, bar), v[i]);
    s.remove_prefix(bar == s.npos ? s.size() : bar + 1);
  }
  return v;
}

}  // namespace

std::string ToSerializeString(glm::vec2 v) { return Write<2>(v); }
std::string ToSerializeString(glm::vec3 v) { return Write<3>(v); }
std::string ToSerializeString(glm::vec4 v) { return Write<4>(v); }

glm::vec2 ToVector2(std::string_view s) { return Read<2>(s); }
glm::vec3 ToVector3(std::string_view s) { return Read<3>(s); }
glm::vec4 ToVector4(std::string_view s) { return Read<4>(s); }

}  // namespace Extensions
