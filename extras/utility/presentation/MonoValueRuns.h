#pragma once
#include "engine/base/Color.h"
#include "utility/presentation/AMonoTweenAnim.h"

namespace ElbrinExtra::MonoAnim {

using ColorRunEvent = engine::WiredEvent<engine::Color>;
using FloatRunEvent = engine::WiredEvent<float>;

struct ColorRunConfig : ConfigAnim {
  DESCRIBED(ColorRunConfig, ConfigAnim)
  engine::Color start{1, 1, 1, 1}, end{0, 0, 0, 1};
  ColorRunEvent onValue;
};

/// Tells others of each colour on the way from one to another.
class MonoColorRun final : public AMonoTweenAnimOf<ColorRunConfig> {
  DESCRIBED(MonoColorRun, AMonoTweenAnimOf<ColorRunConfig>)
 public:
  engine::Color LatestValue() const { return latestValue_; }

 protected:
  void DoRun() override;
  void DoRevert() override;

 private:
  void Tell(const engine::Color& value);
  engine::Color latestValue_{0, 0, 0, 0};
};

struct FloatRunConfig : ConfigAnim {
  DESCRIBED(FloatRunConfig, ConfigAnim)
  float start = 0, end = 1;
  FloatRunEvent onValue;
};

/// The same for a number.
class MonoFloatRun final : public AMonoTweenAnimOf<FloatRunConfig> {
  DESCRIBED(MonoFloatRun, AMonoTweenAnimOf<FloatRunConfig>)
 public:
  float LatestValue() const { return latestValue_; }

 protected:
  void DoRun() override;
  void DoRevert() override;

 private:
  void Tell(float value);
  float latestValue_ = 0;
};

}  // namespace ElbrinExtra::MonoAnim
