#pragma once
#include <glm/vec2.hpp>

#include "engine/canvas/RectTransform.h"
#include "engine/scene/SceneObject.h"

/// Where a rectangle belongs that slides away and comes back. It stays right when the window changes its
/// shape; the rectangle has no `wide` placement, what needs one stands inside it.
class HomePlace {
 public:
  /// It is there now.
  void Take(engine::RectTransform& rect) {
    rect_ = &rect;
    anchored_ = rect.AnchoredPosition();
  }
  engine::RectTransform& Rectangle() const { return *rect_; }
  /// As the position of its object.
  glm::vec2 Local() const {
    return glm::vec2(rect_->Owner().LocalPosition()) - rect_->AnchoredPosition() + anchored_;
  }
  void Put(glm::vec2 local) const {
    rect_->Owner().SetLocalPosition({local, rect_->Owner().LocalPosition().z});
  }

 private:
  engine::Ref<engine::RectTransform> rect_;
  glm::vec2 anchored_{0};
};
