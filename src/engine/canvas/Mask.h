#pragma once
#include "engine/base/Rect.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

/// Hides what the children show outside its rectangle. Touches there miss them as well. It cuts along the
/// edges of the canvas, also where the rectangle is turned.
class Mask final : public Component {
  DESCRIBED(Mask, engine::Component)
 public:
  float Radius() const { return radius_; }  // of round corners
  void SetRadius(float radius);
  /// How far children may stand out on the left, above, on the right and below.
  void SetMargin(glm::vec4 margin);
  Rect Opening() const;

  void OnEnable() override;
  void OnDisable() override;
  void OnMoved() override;

 private:
  float radius_ = 0;
  glm::vec4 margin_{0};
};

}  // namespace engine
