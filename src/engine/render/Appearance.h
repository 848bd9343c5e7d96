#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/Renderer.h"

namespace engine {

/// How much of a wooden surface is not painted yet, from 0 to 1: there, it shows its second colour.
inline constexpr PropertyId kRawness = "_Rawness";

/// How one slot of a renderer looks: its own values, those of the whole renderer, then those of the material.
struct Appearance {
  Look look;
  Instance instance;  // not placed yet
};
Appearance AppearanceOf(const Renderer& renderer, const Part& part);

void PlaceInstance(Instance& instance, const glm::mat4& place);

/// Authored colours become light by their square.
inline glm::vec3 Linear(const Color& c) { return glm::vec3(c.r, c.g, c.b) * glm::vec3(c.r, c.g, c.b); }

}  // namespace engine
