#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/render/Texture.h"

namespace ElbrinExtra {

enum class MaskOperation : std::int32_t { Set = 0, Shift = 1, Max = 2, Min = 3 };

/// A texture that is covered bit by bit, and knows how much of it is. Each cell belongs to one pixel, from
/// the lower left one on.
class TextureMask {
 public:
  using Pixels = std::vector<engine::Color32>;
  static constexpr engine::Color32 MaskedColor{255, 0, 0, 255};

  const int width, height;
  const int length;  // how many cells; never more than pixels
  const engine::Color clearColor;
  float doneThreshold;  // the part that is enough

  TextureMask(int size, float doneRatio, const engine::Color& clear = {0, 0, 0, 0})
      : TextureMask(size, size, size * size, doneRatio, clear) {}
  TextureMask(int w, int h, int l, float doneRatio, const engine::Color& clear = {0, 0, 0, 0});

  /// Null once it is destroyed.
  engine::Texture* tex() const { return tex_.get(); }
  void Destroy() { tex_.reset(); }

  // ---- how much is covered
  float maskedCount() const { return maskedCount_; }
  float nonMaskableCount() const { return nonMaskableCount_; }
  float maskedRatio() const;
  float doneRatio() const;
  bool isDone() const { return maskedRatio() >= doneThreshold; }

  // ---- pixels. What is changed is seen once it is applied.
  void Mask(Pixels& pixels, int i, float m, MaskOperation op);
  void MaskAll(bool apply);
  void Modify(const std::function<void(Pixels&)>& action, bool apply);
  void Apply();
  /// Only if something has changed; says whether.
  bool TryApply();
  void Reset();

  // ---- cells
  void SetNonMaskable(int i, float v);
  float GetNonMaskable(int i) const { return nonMaskable_[static_cast<std::size_t>(i)]; }
  float GetMask(int i) const { return masked_[static_cast<std::size_t>(i)]; }
  /// Says whether there is such a cell.
  bool GetIndex(int x, int y, int& i) const;
  /// By its place in the texture, from 0 to 1.
  bool GetIndexFloat(float x, float y, int& i) const;

 private:
  std::shared_ptr<engine::Texture> tex_;
  Pixels pixels_;  // of which the texture has those that were applied
  bool dirty_ = false;
  std::vector<float> masked_, nonMaskable_;
  float maskedCount_ = 0, nonMaskableCount_ = 0;
};

}  // namespace ElbrinExtra
