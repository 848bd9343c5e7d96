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
  void SetScale(float scale);
  /// It can leave once more.
  void Reset() { triggered_ = false; }
  glm::vec3 Pos() const;
  void SetPos(glm::vec3 pos);
  float X() const { return Pos().x; }
  float ImageWidth() const;
  float LowerBound() const;  // the left edge of its bound
  bool OutOfTheScreen() const;

  void OnFrame() override;
  void OnLate() override;

 private:
  engine::Ref<engine::RectTransform> bound_;
  bool triggered_ = false;
};
