#pragma once
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "utility/presentation/AMonoTweenAnim.h"

namespace ElbrinExtra::MonoAnim {

struct GraphicFadeConfig : ConfigAnimWithFrom {
  DESCRIBED(GraphicFadeConfig, ConfigAnimWithFrom)
  float fromAlpha = 0, targetAlpha = 1;
};

/// Fades the first graphic on its object or below.
class MonoGraphicFader final : public AMonoTweenAnimOf<GraphicFadeConfig> {
  DESCRIBED(MonoGraphicFader, AMonoTweenAnimOf<GraphicFadeConfig>)
 public:
  engine::Graphic* Graphic();

 protected:
  void DoRun() override;
  void DoRevert() override;

 private:
  engine::Ref<engine::Graphic> graphic_;
  float savedAlpha_ = 1;
};

/// What a group allows only while it is fully there.
enum class CGOption { Interactable = 1, BlockRaycast = 2 };
DESCRIBED_FLAGS(CGOption, Interactable, BlockRaycast)

struct CGFadeConfig : ConfigAnimWithFrom {
  DESCRIBED(CGFadeConfig, ConfigAnimWithFrom)
  float fromAlpha = 0, targetAlpha = 1;
  CGOption onlyAtOneAlpha = static_cast<CGOption>(-1);  // -1 is none
};

/// Fades the first canvas group on its object or below.
class MonoCanvasGroupFader final : public AMonoTweenAnimOf<CGFadeConfig> {
  DESCRIBED(MonoCanvasGroupFader, AMonoTweenAnimOf<CGFadeConfig>)
 public:
  engine::CanvasGroup* CanvasGroup();

 protected:
  void DoRun() override;
  void DoRevert() override;

 private:
  void ApplyOptions();
  engine::Ref<engine::CanvasGroup> group_;
  float savedAlpha_ = 1;
};

}  // namespace ElbrinExtra::MonoAnim
