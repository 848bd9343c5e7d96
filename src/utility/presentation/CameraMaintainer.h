#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <optional>

#include "engine/reflect/Type.h"
#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"

namespace ElbrinExtra {

/// Keeps a part of the world in view on screens of every shape: it fits the camera on its object or below it.
class CameraMaintainer : public engine::Component {
  DESCRIBED(CameraMaintainer, engine::Component)
 public:
  glm::vec2 orthoSize{9, 16};  // half the width and half the height of that part
  glm::vec2 perspFOV{40, 60};  // the same in degrees, whole: from left to right, from bottom to top
  bool isMax = false;          // it fills the screen, instead of being seen whole

  float Scale() const { return scale_; }
  void SetScale(float scale);
  void MaintainCamera();

  /// Takes over the three settings of another one, in `time` seconds; with `apply`, the camera follows at
  /// once and all the way. Nothing comes back when it took no time.
  std::optional<engine::Sequence> CopyAnother(const CameraMaintainer& other, float time, bool apply,
                                              std::function<void()> preMaintain = {},
                                              std::function<void()> postMaintain = {});

  void OnWake() override { MaintainCamera(); }
  void OnEnable() override { MaintainCamera(); }
  void OnFrame() override;
  void OnDestroy() override;

 private:
  engine::Camera* GetCamera();

  float scale_ = 1;
  engine::Ref<engine::Camera> cam_;
  float aspect_ = 0;  // that it was fitted to
};

}  // namespace ElbrinExtra
