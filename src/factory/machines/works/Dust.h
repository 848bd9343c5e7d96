#pragma once
#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"

// Dust that is there only while something works. Works may be without any.

inline void StartDust(const engine::Ref<engine::ParticleSystem>& dust) {
  if (!dust) return;
  dust->Owner().SetActive(true);
  dust->Play();
}

inline void StopDust(const engine::Ref<engine::ParticleSystem>& dust) {
  if (dust) dust->Owner().SetActive(false);
}
