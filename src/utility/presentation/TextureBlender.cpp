#include "utility/presentation/TextureBlender.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(TextureBlender) {}

void TextureBlender::Init() { ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, renderer_, true); }

void TextureBlender::UpdateVisualByProgress(float progress) {
  if (!renderer_) return;
  engine::PropertyBlock block = renderer_->Properties();
  block.SetFloat(engine::kBlend, std::clamp(progress, 0.0f, 1.0f));
  renderer_->SetProperties(block);
}
