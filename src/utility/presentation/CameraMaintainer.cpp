#include "utility/presentation/CameraMaintainer.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(CameraMaintainer) {
  type.Field<&CameraMaintainer::orthoSize>("orthoSize");
  type.Field<&CameraMaintainer::perspFOV>("perspFOV");
  type.Field<&CameraMaintainer::isMax>("isMax");
  type.Field<&CameraMaintainer::scale_>("scale");
}

Camera* CameraMaintainer::GetCamera() { return ObjectExtensions::AutoGetAndCache<Camera>(this, cam_); }

void CameraMaintainer::SetScale(float scale) {
  scale_ = scale;
  MaintainCamera();
}

void CameraMaintainer::MaintainCamera() {
  Camera* camera = GetCamera();
  const float aspect = camera ? camera->Aspect() : 0;
  if (!(aspect > 0)) return;
  aspect_ = aspect;
  const auto fit = [this](float upright, float across) {
    return scale_ * (isMax ? std::min(upright, across) : std::max(upright, across));
  };
  if (camera->orthographic) {
    camera->orthographicSize = fit(orthoSize.y, orthoSize.x / aspect);
  } else {
    const float half = std::atan(std::tan(glm::radians(perspFOV.x) / 2) / aspect);
    camera->fieldOfView = fit(perspFOV.y, glm::degrees(half * 2));
  }
}

/// The window may get another shape.
void CameraMaintainer::OnFrame() {
  const Camera* camera = GetCamera();
  if (camera && camera->Aspect() != aspect_) MaintainCamera();
}

void CameraMaintainer::OnDestroy() { Tweens::Stop(this); }

std::optional<Sequence> CameraMaintainer::CopyAnother(const CameraMaintainer& other, float time, bool apply,
                                                      std::function<void()> preMaintain,
                                                      std::function<void()> postMaintain) {
  Tweens::Stop(this);
  const auto follow = [this, apply, preMaintain = std::move(preMaintain),
                       postMaintain = std::move(postMaintain)] {
    if (!apply) return;
    if (preMaintain) preMaintain();
    MaintainCamera();
    if (postMaintain) postMaintain();
  };
  if (time <= 0) {
    orthoSize = other.orthoSize;
    perspFOV = other.perspFOV;
    isMax = other.isMax;
    follow();
    return std::nullopt;
  }
  const auto change = [this, time](glm::vec2 CameraMaintainer::*field, glm::vec2 end) {
    return TweenTo<glm::vec2>([this, field] { return this->*field; },
                              [this, field](const glm::vec2& value) { this->*field = value; }, end, time);
  };
  Sequence sequence;
  sequence.AppendCall([this, isMax = other.isMax] { this->isMax = isMax; });
  sequence.Append(change(&CameraMaintainer::orthoSize, other.orthoSize));
  sequence.Join(change(&CameraMaintainer::perspFOV, other.perspFOV));
  sequence.SetId(this).Link(Owner()).OnStep(follow);
  return sequence;
}

}  // namespace ElbrinExtra
