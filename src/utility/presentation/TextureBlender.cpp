#include "utility/presentation/TextureBlender.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(TextureBlender) {}

void TextureBlender::UpdateVisualByProgress(float progress) {
  engine::Renderer* renderer = ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, renderer_, true);
  if (!renderer) return;
  engine::PropertyBlock block = renderer->Properties();
  block.SetFloat(engine::kBlend, std::clamp(progress, 0.0f, 1.0f));
  renderer->SetProperties(block);
}
