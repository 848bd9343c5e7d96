#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/reflect/Type.h"

namespace ElbrinExtra::Pathing {

/// A point of a curve, with handles that bend the curve before and behind it.
class ComplexControlPoint {
  DESCRIBED(ComplexControlPoint)

 public:
  enum class HandleType : std::int32_t { None, Free };
  friend DESCRIBED_ENUM(HandleType, None, Free);

  HandleType prevHandleType = HandleType::None;
  HandleType nextHandleType = HandleType::None;

  glm::vec3 Position() const { return position_; }
  void SetPosition(glm::vec3 position) { position_ = position; }
  // A handle of the type None reads as zero, and keeps its value.
  glm::vec3 PrevHandle() const { return Handle(prevHandleType, prevHandle_); }
  void SetPrevHandle(glm::vec3 handle) { prevHandle_ = handle; }
  glm::vec3 NextHandle() const { return Handle(nextHandleType, nextHandle_); }
  void SetNextHandle(glm::vec3 handle) { nextHandle_ = handle; }

 private:
  static glm::vec3 Handle(HandleType type, glm::vec3 value) {
    return type == HandleType::None ? glm::vec3(0) : value;
  }
  glm::vec3 position_{0}, prevHandle_{0}, nextHandle_{0};
};

struct ComplexPath {
  DESCRIBED(ComplexPath)
  std::vector<ComplexControlPoint> controlPoints;
  bool loop = false;
};

}  // namespace ElbrinExtra::Pathing
