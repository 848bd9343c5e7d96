#pragma once
#include <glm/vec2.hpp>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/IEscapeResponder.h"

/// A panel that slides in when it is opened, and out of the way when it is closed. It begins closed. A touch
/// beside what lies on it closes it too, and so does the back key.
class SlidingPanel : public engine::Component, public IEscapeResponder {
  DESCRIBED(SlidingPanel, engine::Component)

 public:
  glm::vec2 away{0, -900};  // from its place, while it is closed
  float duration = 0.28f;
  engine::WiredEvent<bool> OnSlide;  // whether it opens

  bool IsOpen() const { return isOpen_; }
  void Open() { Slide(true); }
  void Close() { Slide(false); }
  void Toggle() { Slide(!isOpen_); }

  bool HandleEscape() override;

  void OnWake() override;
  void OnFrame() override;

 private:
  void Slide(bool open);
  void Place(float part);
  bool Covers(glm::vec2 screenPoint) const;

  glm::vec2 home_{0};
  float part_ = 0;                       // of the way in
  bool isOpen_ = false, isNew_ = false;  // asked for since the last frame, by a touch that ends in this one
};
