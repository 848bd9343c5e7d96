#pragma once
#include "engine/canvas/RectTransform.h"

/// One image of an endless strip: it runs to the left, and tells once when it has left its bound.
class BackgroundMover : public engine::Component {
  DESCRIBED(BackgroundMover, engine::Component)

 public:
  float movingSpeed = 0;
  bool randomizeScale = false;
  engine::Event<BackgroundMover&> OnOutOfScreen;

  void Setup(engine::RectTransform& bound);
  /// At another place, from where it can leave once more.
  void MoveTo(float x);
  float X() const;
  float ImageWidth() const;
  bool OutOfTheScreen() const;

  void OnFrame() override;
  void OnLate() override;

 private:
  engine::Ref<engine::RectTransform> bound_;
  bool triggered_ = false;
};
