#pragma once
#include <algorithm>
#include <tuple>
#include <vector>

#include "engine/base/Numbers.h"
#include "engine/scene/SceneObject.h"

/// Sorts components row by row, as their objects lie on the ground of `frame`. What is nearer than a fifth of
/// a metre counts as equal, and equal ones keep their order.
template <class T>
void SortByRows(std::vector<engine::Ref<T>>& components, const engine::SceneObject& frame) {
  const auto place = [&frame](const engine::Ref<T>& component) {
    const glm::vec3 local = frame.ToLocal(component->Owner().Position());
    return std::make_tuple(engine::RoundToInt(5 * local.z), engine::RoundToInt(5 * local.x));
  };
  std::stable_sort(components.begin(), components.end(),
                   [&place](const auto& a, const auto& b) { return place(a) < place(b); });
}
