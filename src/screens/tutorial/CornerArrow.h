#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Its image stands out over the edge of a button. It is hidden while the frame of a lesson would cut it.
class CornerArrow : public engine::Component {
  DESCRIBED(CornerArrow, engine::Component)

 public:
  void OnLate() override;

 private:
  bool IsCut() const;
};
