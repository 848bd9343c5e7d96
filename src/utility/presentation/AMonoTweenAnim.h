#pragma once
#include "engine/base/Curve.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "utility/presentation/AMonoAnim.h"

namespace ElbrinExtra::MonoAnim {

enum class EaseType { None = 0, Ease = 1, Curve = 2 };
DESCRIBED_ENUM(EaseType, None, Ease, Curve)

struct ConfigEase {
  DESCRIBED(ConfigEase)
  EaseType type = EaseType::None;  // none leaves the tween as it is
  engine::Ease ease = engine::Ease::OutQuad;
  engine::Curve curve = engine::Curve::Line(0, 0, 1, 1);
  engine::Tween& Apply(engine::Tween& tween) const;
};

struct ConfigTween {
  DESCRIBED(ConfigTween)
  float delay = 0;
  std::int32_t loops = 0;
  engine::LoopType loopType = engine::LoopType::Restart;
  bool relative = false;
  bool realTime = false;
  engine::TweenPhase updateType = engine::TweenPhase::Frame;
  ConfigEase easing;
  engine::Tween& Apply(engine::Tween& tween) const;
};

/// An animation that consists of tweens. Each of them tells of its start, after its delay, and of its end.
class AMonoTweenAnim : public AMonoAnim {
  DESCRIBED(AMonoTweenAnim, AMonoAnim)
 public:
  ConfigTween& TweenConfig() { return tweenConfig_; }
  engine::TweenId TweenID() const { return this; }
  void Pause() override;
  void Resume() override;

 protected:
  void DefaultOnRun() override {}
  void DoRevert() override;
  void DoStop() override;
  /// For every tween that DoRun makes.
  virtual engine::Tween SetupTween(engine::Tween tween);

 private:
  ConfigTween tweenConfig_;
};

/// One with settings of its own.
template <class T> class AMonoTweenAnimOf : public AMonoTweenAnim, public IMonoAnimConfigured<T> {
  DESCRIBED_TEMPLATE(AMonoTweenAnimOf, AMonoTweenAnim) {
    type.template Field<&AMonoTweenAnimOf::animConfig_>("animConfig");
  }

 public:
  T& AnimConfig() override { return animConfig_; }

 protected:
  T animConfig_;
};

/// The same without a tween.
template <class T> class AMonoAnimOf : public AMonoAnim, public IMonoAnimConfigured<T> {
  DESCRIBED_TEMPLATE(AMonoAnimOf, AMonoAnim) { type.template Field<&AMonoAnimOf::animConfig_>("animConfig"); }

 public:
  T& AnimConfig() override { return animConfig_; }

 protected:
  T animConfig_;
};

}  // namespace ElbrinExtra::MonoAnim
