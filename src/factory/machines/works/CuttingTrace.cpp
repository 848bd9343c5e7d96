#include "factory/machines/works/CuttingTrace.h"

#include "engine/reflect/Describe.h"
#include "engine/render/LineRenderer.h"
#include "engine/scene/SceneObject.h"
#include "factory/logistics/IPackage.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/TransformUtilities.h"

DESCRIBE(CuttingTrace) {
  type.Field<&CuttingTrace::sawingTraceRenderers>("sawingTraceRenderers");
  type.Field<&CuttingTrace::startTrace>("startTrace");
  type.Field<&CuttingTrace::endTrace>("endTrace");
  type.Field<&CuttingTrace::size>("size");
}

void CuttingTrace::OnWake() {
  originalY_ = Owner().Position().y;
  HideLines();
}

void CuttingTrace::HideLines() {
  for (const auto& line : {startTrace, endTrace}) {
    if (line) line->SetEnabled(false);
  }
}

void CuttingTrace::OnReady(const IPackage& package) {
  for (const auto& trace : sawingTraceRenderers) {
    trace->SetDistance(Tavomir::Utilities::Max(package.Size()));
    trace->Inversed = true;
  }
}

void CuttingTrace::OnProgress(float progress, bool inversed) {
  pass_.Stop();
  for (const auto& trace : sawingTraceRenderers) {
    if (inversed) trace->Inversed = !trace->Inversed;
    trace->Setup();
  }
  HideLines();
  SetProgress(progress);
}

void CuttingTrace::SetProgress(float progress) {
  const glm::vec3 place = Owner().Position();
  Owner().SetPosition({place.x, originalY_ - size * progress, place.z});
}

// ---- a pass of the saw

void CuttingTrace::OnStart(float duration, engine::SceneObject& target, std::function<void()> action) {
  pass_.Stop();
  hasEntered_ = false;
  const auto follow = [this, saw = engine::Ref(&target), action = std::move(action)](float) {
    if (!saw) return;
    for (const auto& trace : sawingTraceRenderers) Follow(*trace, saw->Position(), action);
  };
  pass_ = Tavomir::Utilities::ProgressInTime(*this, duration, follow);
}

void CuttingTrace::Follow(SawingTraceRenderer& trace, glm::vec3 saw, const std::function<void()>& action) {
  const glm::vec3 from = trace.Inversed ? trace.Pos2() : trace.Pos1();
  const glm::vec3 to = trace.Inversed ? trace.Pos1() : trace.Pos2();
  if (glm::dot(from - saw, to - saw) <= 0) {
    const glm::vec3 way = to - from;
    const float done = std::abs(glm::dot(from - saw, way)), left = std::abs(glm::dot(to - saw, way));
    trace.SetLerpValue(done / std::max(done + left, 1e-6f));
    if (std::exchange(hasEntered_, true)) return;
    if (action) action();
    ShowAcross(/*atStart=*/true);
  } else if (hasEntered_ && trace.LerpValue() > 0.9f) {
    trace.SetLerpValue(1);
    ShowAcross(/*atStart=*/false);
  }
}

/// From the one face to the other, where the saw has begun or where it ends.
void CuttingTrace::ShowAcross(bool atStart) {
  if (sawingTraceRenderers.size() < 2) return;
  const SawingTraceRenderer &first = *sawingTraceRenderers[0], &second = *sawingTraceRenderers[1];
  const bool isFirstEnd = atStart != first.Inversed;
  const auto& line = isFirstEnd ? startTrace : endTrace;
  if (!line) return;
  line->points =
      isFirstEnd ? std::vector{first.Pos1(), second.Pos1()} : std::vector{first.Pos2(), second.Pos2()};
  line->SetEnabled(true);
}
