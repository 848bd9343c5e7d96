#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/IResolutionChangedHandler.h"

namespace engine {
class RectTransform;
}

/// Keeps its rectangle clear of what covers the edges of a screen: it becomes smaller, or moves. The
/// rectangle has no `wide` placement; what needs one stands inside it.
class Padinator : public engine::Component, public IResolutionChangedHandler {
  DESCRIBED(Padinator, engine::Component)

 public:
  struct Offsets {
    DESCRIBED(Offsets)

    float top = 0, right = 0, bottom = 0, left = 0;

    Offsets operator+(const Offsets& o) const;
    Offsets operator-(const Offsets& o) const;
    bool operator==(const Offsets&) const = default;
    std::string ToString() const;
  };

  /// Whether the device is of some kind: Android, iOS, iPhoneX, Tablet, AspectBasedTablet, LongDevice,
  /// BannerAds.
  struct ConditionInfo {
    DESCRIBED(ConditionInfo)

    std::string propertyName;
    bool negate = false;

    bool IsKnown() const;
    bool Value() const;
    std::string ToString() const;
  };

  /// Counts where all its conditions hold. Unknown ones are passed over.
  struct Pad {
    DESCRIBED(Pad)

    Offsets offsets;
    std::vector<ConditionInfo> conditions;

    bool Applies() const;
    std::string ToString() const;
  };

  bool applySafeArea = false;
  bool reposition = false;
  std::vector<Pad> pads{{{85, 0, 60, 0}, {{"iPhoneX"}}}};

  void Apply();
  /// Puts the rectangle back.
  void Restore();
  /// Takes the rectangle as it is now for the one to start from.
  void ResetAndApply();
  void LogInfo() const;
  Offsets CalculateOffsets() const;
  /// In units of the rectangle. There are none where the lower edge of the screen is free.
  Offsets SafeAreaOffsets() const;

  // The rectangle as it was when somebody first asked.
  glm::vec2 OriginalPosition() const;
  glm::vec2 OriginalOffsetMin() const;
  glm::vec2 OriginalOffsetMax() const;
  engine::Rect OriginalRect() const;

  void OnEnable() override { Apply(); }
  void ApplyNewResolution() override;

 private:
  engine::RectTransform& Rectangle() const;

  mutable std::optional<glm::vec2> originalPosition_, originalOffsetMin_, originalOffsetMax_;
  mutable std::optional<engine::Rect> originalRect_;
};
