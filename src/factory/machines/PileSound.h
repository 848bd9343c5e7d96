#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class CommonStorage;

/// Lets the AudioSourcePlayer on its object play when something is set down on the pile of its parent: once
/// for what comes close together, and each time a little different.
class PileSound : public engine::Component {
  DESCRIBED(PileSound, engine::Component)

 public:
  float pause = 0.8f;  // seconds from one sound to the next, at least

  void OnWake() override;
  void OnFrame() override;

 private:
  engine::Ref<CommonStorage> pile_;
  float count_ = 0, wait_ = 0;
  float chance_ = 0;  // from 0 to 1, spread evenly; the game's own draws are left alone
};
