#include "factory/machines/works/SawingTraceRenderer.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/render/LineRenderer.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(SawingTraceRenderer) {
  type.Field<&SawingTraceRenderer::pos1>("pos1");
  type.Field<&SawingTraceRenderer::pos2>("pos2");
  type.Field<&SawingTraceRenderer::Inversed>("Inversed");
}

engine::LineRenderer* SawingTraceRenderer::TraceLine() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, traceLine_, true);
}

glm::vec3 SawingTraceRenderer::Pos1() const { return Owner().Position() + Owner().DirectionToWorld(pos1); }
glm::vec3 SawingTraceRenderer::Pos2() const { return Owner().Position() + Owner().DirectionToWorld(pos2); }
void SawingTraceRenderer::SetPos1(glm::vec3 p) { pos1 = Owner().DirectionToLocal(p - Owner().Position()); }
void SawingTraceRenderer::SetPos2(glm::vec3 p) { pos2 = Owner().DirectionToLocal(p - Owner().Position()); }

void SawingTraceRenderer::SetDistance(float distance) {
  pos2 = pos1 + engine::Normalized(pos2 - pos1) * distance;
}

void SawingTraceRenderer::SetLerpValue(float value) {
  lerpValue_ = value;
  UpdateLine();
}

void SawingTraceRenderer::UpdateLine() {
  engine::LineRenderer* line = TraceLine();
  if (!line) return;
  const glm::vec3 a = Pos1(), b = Pos2();
  line->points =
      Inversed ? std::vector{glm::mix(b, a, lerpValue_), b} : std::vector{a, glm::mix(a, b, lerpValue_)};
}
