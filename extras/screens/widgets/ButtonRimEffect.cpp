#include "screens/widgets/ButtonRimEffect.h"

#include <cmath>

#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"
#include "motion/paths/LinearPath.h"
#include "motion/paths/ProcessedLinearPath.h"

using ElbrinExtra::Pathing::LinearPath, ElbrinExtra::Pathing::ProcessedLinearPath;

DESCRIBE(ButtonRimEffect::Runner) {
  type.Field<&ButtonRimEffect::Runner::target>("target");
  type.Field<&ButtonRimEffect::Runner::startNormPos>("startNormPos");
}
DESCRIBE(ButtonRimEffect) {
  type.Field<&ButtonRimEffect::runSpeed>("runSpeed");
  type.Field<&ButtonRimEffect::normalizedSpeed>("normalizedSpeed");
  type.Field<&ButtonRimEffect::runners>("runners");
}

ButtonRimEffect::ButtonRimEffect() = default;
ButtonRimEffect::~ButtonRimEffect() = default;

void ButtonRimEffect::OnEnable() {
  runPosition_ = 0;
  engine::RectTransform::Need(Owner()).SizeChanged.Set<&ButtonRimEffect::MeasureRim>(this);
  MeasureRim();
}

void ButtonRimEffect::MeasureRim() {
  const auto corners = engine::RectTransform::Need(Owner()).LocalCorners();
  rim_ = std::make_unique<ProcessedLinearPath>(
      LinearPath{.points = {corners.begin(), corners.end()}, .isClosed = true});
}

void ButtonRimEffect::OnFrame() {
  const float length = rim_->length();
  if (length <= 0) return;
  runPosition_ += runSpeed * engine::Time().delta * (normalizedSpeed ? length : 1);
  for (const Runner& runner : runners) {
    const float rounds = runPosition_ / length + runner.startNormPos;
    const auto place = rim_->Interpolate(length * (rounds - std::floor(rounds)));
    if (runner.target && place) runner.target->SetPosition(Owner().ToWorld(place->position()));
  }
}
