#pragma once
#include <glm/vec3.hpp>

#include "engine/scene/SceneObject.h"
#include "utility/runtime/SingletonMono.h"

/// Rewards that fly over the screen. There is nothing to be seen yet.
class CommonUI : public ElbrinExtra::SingletonMono<CommonUI> {
 public:
  virtual void SpawnFlyingTicket(int /*count*/, glm::vec3 /*position*/,
                                 const engine::SceneObject* /*original*/ = nullptr) {}
};
