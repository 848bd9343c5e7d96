#include "utility/core/ToIntType.h"

#include "engine/base/Numbers.h"

namespace ElbrinExtra::ToIntTypeExt {
namespace {

double Whole(ToIntType type, double f) {
  switch (type) {
    case ToIntType::Floor:
      return std::floor(f);
    case ToIntType::Ceil:
      return std::ceil(f);
    case ToIntType::Round:
      return engine::RoundToEven(f);
  }
  return f;
}

}  // namespace

std::int32_t ToInt(ToIntType type, float f) { return engine::ToInt(Whole(type, f)); }
glm::ivec2 ToInt(ToIntType type, glm::vec2 v) { return {ToInt(type, v.x), ToInt(type, v.y)}; }
glm::ivec3 ToInt(ToIntType type, glm::vec3 v) {
  return {ToInt(type, v.x), ToInt(type, v.y), ToInt(type, v.z)};
}
std::int64_t ToLong(ToIntType type, double f) { return engine::ToLong(Whole(type, f)); }

}  // namespace ElbrinExtra::ToIntTypeExt
