#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A place in a row for something that comes and goes. It opens for what is below it, and closes when that
/// has gone, so that its neighbours never jump. Of offers, two show at a time: a third one waits, unseen,
/// until there is room.
class SideRoom final : public engine::Component {
  DESCRIBED(SideRoom, engine::Component)

 public:
  float width = 136;  // when it is open

  void OnFrame() override;

 private:
  engine::SceneObject* Shown() const;
  void Admit(bool isOffer);

  float open_ = 0;  // from 0 to 1
  bool isAdmitted_ = false, hasOffer_ = false;
};
