/*
 * Scrolls a texture by moving the offset in z and w of its vector property a little each frame.
 * OnWake takes the starting vector from the material, and OnFrame advances it and writes it to the
 * renderer's property block, so the material itself is not changed.
 */
#include "utility/presentation/TextureRunner.h"

#include <algorithm>
#include <cmath>

#include "engine/reflect/Describe.h"
#include "engine/render/Renderer.h"
#include "engine/time/FrameTime.h"
#include "utility/presentation/RenderUtils.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

DESCRIBE(TextureRunner) {
  type.Field<&TextureRunner::speed>("speed");
  type.Field<&TextureRunner::matIndex>("matIndex");
  type.Field<&TextureRunner::manualTarget>("manualTarget");
  type.Field<&TextureRunner::textureName>("textureName");
}

engine::Renderer* TextureRunner::Target() {
  return manualTarget ? manualTarget.Get() : ObjectExtensions::AutoGetAndCache(this, renderer_, true);
}

void TextureRunner::OnWake() {
  const engine::Renderer* target = Target();
  if (!target) return;
  // An index below 0 means the whole renderer and names no slot, so the start is read from slot 0.
  const engine::Material& material = target->MaterialInUse(std::max(matIndex, 0));
  curr_ = material.Properties().GetVector(engine::PropertyId(VecName()), curr_);
}

void TextureRunner::OnFrame() {
  engine::Renderer* target = Target();
  if (!target || speed == glm::vec2(0)) return;
  constexpr float kFar = 16;  // textures; then it begins again, since a large number takes no small step
  // With 15.75 and a step of 0.5 the offset becomes 0.25: a whole 16 textures are dropped, which
  // does not show on a repeating texture.
  curr_.z = std::fmod(curr_.z + speed.x * engine::Time().delta, kFar);
  curr_.w = std::fmod(curr_.w + speed.y * engine::Time().delta, kFar);
  engine::PropertyBlock& block = RenderUtils::MPB();
  // Starts from what the renderer already holds for this index, so that its other values go back
  // along with the new vector.
  block = target->Properties(matIndex);
  block.SetVector(engine::PropertyId(VecName()), curr_);
  target->SetProperties(block, matIndex);
}

}  // namespace ElbrinExtra
