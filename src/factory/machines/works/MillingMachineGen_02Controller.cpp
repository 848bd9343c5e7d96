#include "factory/machines/works/MillingMachineGen_02Controller.h"

#include <glm/common.hpp>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"
#include "factory/machines/works/LogMeasure.h"
#include "factory/machines/works/Needs.h"
#include "factory/machines/works/PrimitiveMachinePart.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(MillingMachineGen_02Controller) {
  type.Field<&MillingMachineGen_02Controller::horizontalSlider>("horizontalSlider");
  type.Field<&MillingMachineGen_02Controller::verticalSlider>("verticalSlider");
}

void MillingMachineGen_02Controller::Check(const engine::ContentCheck& check) const {
  Need(check, "horizontalSlider", horizontalSlider);
  Need(check, "verticalSlider", verticalSlider);
}

void MillingMachineGen_02Controller::OnWake() {
  horizontalSlider->Setup();
  verticalSlider->Setup();
  lerpSpeed_ = horizontalSlider->Diff() * 0.1f / LogMeasure(1);
}

bool MillingMachineGen_02Controller::IsAtTheStart() const { return horizontalSlider->IsAtZero(); }
bool MillingMachineGen_02Controller::IsAtTheEnd() const { return horizontalSlider->IsAtOne(); }

void MillingMachineGen_02Controller::SlideToTheEnd(float duration, std::function<void()> onDone) {
  horizontalSlider->LerpToOne(duration, std::move(onDone));
}
void MillingMachineGen_02Controller::SlideToTheStart(float duration, std::function<void()> onDone) {
  horizontalSlider->LerpToZero(duration, std::move(onDone));
}

bool MillingMachineGen_02Controller::UpdateHorizontal(std::function<void()>& listener, float end, float speed,
                                                      float deltaTime) {
  const float value = horizontalSlider->LerpValue();
  if (std::abs(value - end) > engine::Time().scale * 0.02f * SpeedScale) {
    horizontalSlider->SetLerpValue(value + speed * deltaTime);
    return true;
  }
  horizontalSlider->SetLerpValue(end);
  if (const auto arrived = std::exchange(listener, nullptr)) arrived();
  return false;
}

float MillingMachineGen_02Controller::ConvertToLocalVertical(float vertical) const {
  return vertical - Owner().ToWorld(verticalSlider->startPoint).y;
}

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
