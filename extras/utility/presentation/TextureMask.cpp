#include "utility/presentation/TextureMask.h"

#include <algorithm>

#include "engine/base/Numbers.h"

using engine::Clamp01;

namespace ElbrinExtra {

TextureMask::TextureMask(int w, int h, int l, float doneRatio, const engine::Color& clear)
    : width(w),
      height(h),
      length(std::clamp(l, 0, w * h)),
      clearColor(clear),
      doneThreshold(doneRatio),
      tex_(engine::Make<engine::Texture>(w, h, engine::ToColor32(clear))),
      pixels_(tex_->Pixels()),
      masked_(static_cast<std::size_t>(length)),
      nonMaskable_(static_cast<std::size_t>(length)) {}

float TextureMask::maskedRatio() const {
  const auto all = static_cast<float>(length);
  return length > 0 && nonMaskableCount_ != all ? Clamp01(maskedCount_ / (all - nonMaskableCount_)) : 1;
}

float TextureMask::doneRatio() const {
  return doneThreshold == 0 ? 1 : Clamp01(maskedRatio() / doneThreshold);
}

void TextureMask::Mask(Pixels& pixels, int i, float m, MaskOperation op) {
  const auto cell = static_cast<std::size_t>(i);
  const float before = masked_[cell];
  if (op == MaskOperation::Shift) m += before;
  if (op == MaskOperation::Max) m = std::max(m, before);
  if (op == MaskOperation::Min) m = std::min(m, before);
  m = Clamp01(m);
  if (nonMaskable_[cell] > 0) m = std::min(m, 1 - nonMaskable_[cell]);
  const auto part = [m](std::uint8_t channel) { return static_cast<std::uint8_t>(m * channel); };
  pixels[cell] = {part(MaskedColor.r), part(MaskedColor.g), part(MaskedColor.b), part(MaskedColor.a)};
  maskedCount_ += m - before;
  masked_[cell] = m;
}

void TextureMask::MaskAll(bool apply) {
  Modify(
      [this](Pixels& pixels) {
        for (int i = 0; i < length; ++i) Mask(pixels, i, 1, MaskOperation::Set);
      },
      apply);
}

void TextureMask::Modify(const std::function<void(Pixels&)>& action, bool apply) {
  action(pixels_);
  if (apply) {
    Apply();
  } else {
    dirty_ = true;
  }
}

void TextureMask::Apply() {
  if (tex_) tex_->Change() = pixels_;
}

bool TextureMask::TryApply() {
  if (!dirty_) return false;
  dirty_ = false;
  Apply();
  return true;
}

void TextureMask::Reset() {
  std::fill(pixels_.begin(), pixels_.end(), engine::ToColor32(clearColor));
  std::fill(masked_.begin(), masked_.end(), 0.0f);
  std::fill(nonMaskable_.begin(), nonMaskable_.end(), 0.0f);
  maskedCount_ = nonMaskableCount_ = 0;
  Apply();
  dirty_ = true;
}

void TextureMask::SetNonMaskable(int i, float v) {
  float& cell = nonMaskable_[static_cast<std::size_t>(i)];
  nonMaskableCount_ += v - cell;
  cell = v;
}

bool TextureMask::GetIndex(int x, int y, int& i) const {
  i = engine::WrapAdd(x, engine::WrapMultiply(y, width));
  return x >= 0 && x < width && y >= 0 && y < height && i < length;
}

bool TextureMask::GetIndexFloat(float x, float y, int& i) const {
  return GetIndex(engine::ToInt(static_cast<float>(width) * x), engine::ToInt(static_cast<float>(height) * y),
                  i);
}

}  // namespace ElbrinExtra
