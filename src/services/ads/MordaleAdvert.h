#pragma once
#include "engine/object/Static.h"

/// The advertisement that the publisher shows at the start. There is none yet.
class MordaleAdvert {
 public:
  static MordaleAdvert& Instance() { return engine::Static<MordaleAdvert>(); }
  void CloseSplashAd(bool close) { isSplashClosed = close; }
  bool isSplashClosed = false;
};
