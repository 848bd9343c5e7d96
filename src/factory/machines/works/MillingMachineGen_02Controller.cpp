#include "factory/machines/works/MillingMachineGen_02Controller.h"

#include <glm/common.hpp>

#include "engine/reflect/Describe.h"
#include "factory/machines/works/LogMeasure.h"
#include "factory/machines/works/PrimitiveMachinePart.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(MillingMachineGen_02Controller) {
  type.Field<&MillingMachineGen_02Controller::horizontalSlider>("horizontalSlider");
  type.Field<&MillingMachineGen_02Controller::verticalSlider>("verticalSlider");
}

void MillingMachineGen_02Controller::OnWake() {
  horizontalSlider->Setup();
  verticalSlider->Setup();
  lerpSpeed_ = horizontalSlider->Diff() * 0.1f / LogMeasure(1);
}

bool MillingMachineGen_02Controller::IsAtTheStart() const { return horizontalSlider->IsAtZero(); }
bool MillingMachineGen_02Controller::IsAtTheEnd() const { return horizontalSlider->IsAtOne(); }

void MillingMachineGen_02Controller::SlideTheBladeTo(float vertical, std::function<void()> onDone,
                                                     bool value) {
  PrimitiveMachinePart& blade = *verticalSlider;
  const float lowest = blade.WorldStartPoint().y - LogMeasure(0.5f);
  const float end = value ? vertical : glm::clamp((vertical - lowest) / blade.Diff(), 0.0f, 1.0f);
  const float start = blade.LerpValue();
  const float seconds = std::abs(end - start) / (lerpSpeed_ * SpeedScale * VerticalSpeedScale);
  Tavomir::Utilities::ProgressInTime(
      *this, seconds,
      [&blade, start, end](float progress) {
        blade.SetLerpValue(glm::mix(start, end, glm::min(progress, 1.0f)));
      },
      std::move(onDone));
}
