#pragma once
#include <cstdint>

#include "engine/object/Event.h"
#include "engine/object/Static.h"

/// Advertisements. None is ever shown until a network is there to bring one.
class Mediation {
 public:
  enum class AdType : std::int32_t { Interstitial, Rewarded, Banner };
  static Mediation& Instance() { return engine::Static<Mediation>(); }

  engine::Event<AdType> AdShown, AdDismissed;
  bool IsAdShowing = false;
  std::int32_t WatchVideoCount = 0;
};
