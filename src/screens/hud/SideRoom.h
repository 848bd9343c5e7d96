#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A place in a row for something that comes and goes. It opens for what is below it, and closes when that
/// has gone, so that its neighbours never jump.
class SideRoom final : public engine::Component {
  DESCRIBED(SideRoom, engine::Component)

 public:
  float width = 136;  // when it is open

  void OnFrame() override;

 private:
  bool IsNeeded() const;

  float open_ = 0;  // from 0 to 1
};
