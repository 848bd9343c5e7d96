#pragma once
#include <string>

#include "engine/reflect/Type.h"

/// Will keep rectangles clear of what covers the edges of a screen.
class Padinator {
 public:
  /// Whether the device is of some kind: Android, iOS, iPhoneX, Tablet, AspectBasedTablet, LongDevice,
  /// BannerAds.
  struct ConditionInfo {
    DESCRIBED(ConditionInfo)

    std::string propertyName;
    bool negate = false;

    bool Value() const;
  };
};
