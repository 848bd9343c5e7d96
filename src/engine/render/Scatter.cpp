#include "engine/render/Scatter.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(Scatter) {
  type.Field<&Scatter::meshes>("meshes");
  type.Field<&Scatter::area>("area");
  type.Field<&Scatter::free>("free");
  type.Field<&Scatter::count>("count");
  type.Field<&Scatter::seed>("seed");
  type.Field<&Scatter::spacing>("spacing");
  type.Field<&Scatter::scale>("scale");
  type.Field<&Scatter::vary>("vary");
}

Bounds Scatter::WorldBounds() const {
  const glm::vec2 middle = area.Center();
  return Bounds{{middle.x, 0, middle.y}, {area.width, 0, area.height}}.At(Owner().LocalToWorld());
}

void Scatter::Collect(std::vector<Part>& parts) const {
  if (meshes.empty()) return;
  Random random(static_cast<std::uint64_t>(seed));
  std::vector<glm::vec2> taken;
  const auto fits = [&](glm::vec2 at) {
    return std::none_of(free.begin(), free.end(), [at](const Rect& r) { return r.Contains(at); }) &&
           std::none_of(taken.begin(), taken.end(), [this, at](glm::vec2 other) {
             const glm::vec2 way = at - other;
             return glm::dot(way, way) < spacing * spacing;
           });
  };
  for (int tries = 0; tries < count * 8 && taken.size() < static_cast<std::size_t>(count); ++tries) {
    const glm::vec2 at(random.Range(area.x, area.xMax()), random.Range(area.y, area.yMax()));
    if (!fits(at)) continue;
    taken.push_back(at);
    const Mesh* mesh =
        meshes[static_cast<std::size_t>(random.Range(0, static_cast<int>(meshes.size())))].Get();
    const float turn = random.Range(0.0f, 6.2831853f), size = random.Range(scale.x, scale.y);
    const float shade = 1 - random.Range(0.0f, vary);
    if (!mesh) continue;
    Part part;
    part.mesh = mesh;
    part.color = {shade, shade, shade};
    part.place = glm::translate(Owner().LocalToWorld(), {at.x, 0, at.y});
    part.place = glm::scale(glm::rotate(part.place, turn, {0, 1, 0}), glm::vec3(size));
    parts.push_back(part);
  }
}

}  // namespace engine
