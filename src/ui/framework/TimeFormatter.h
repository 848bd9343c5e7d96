#pragma once
#include <array>

#include "model/values/SecuredDouble.h"
#include "ui/framework/DataBinder.h"

namespace Corvane {

/// Writes a length of time, given in seconds, into a member: 01:02:05 or 1h 2m.
class TimeFormatter : public engine::Component {
  DESCRIBED(TimeFormatter, engine::Component)

 public:
  enum class Mode : int { Number, CompactUnit, VerboseUnit };
  friend DESCRIBED_ENUM(Mode, Number, CompactUnit, VerboseUnit);
  enum class ComponentUnit : int { None = -1, Day, Hour, Minute, Second };
  friend DESCRIBED_ENUM(ComponentUnit, None, Day, Hour, Minute, Second);

  /// Whether and how days, hours, minutes or seconds are shown.
  struct Component {
    DESCRIBED(Component)

    bool visible = true;
    bool nonZero = false;                       // left out at 0
    ComponentUnit must0 = ComponentUnit::None;  // shown only while that one is 0
    std::string format = "{0:00}";              // the number, and the name of the unit as {1}
  };

  Mode format = Mode::Number;
  std::string separator = ":";
  bool byLanguage = false;  // the player's language puts the parts together, instead of separator and formats
  bool total = false;       // 90 minutes are not 1 hour and 30 minutes, but 1.5 hours and 90 minutes
  DataConverter converter;
  DataBinder::Member target;
  Component day, hour, minute, second;

  std::array<const Component*, 4> Components() const { return {&day, &hour, &minute, &second}; }

  void SetRemaining(double seconds);
  void SetRemainingFloat(float seconds) { SetRemaining(seconds); }
  void SetRemainingSecured(SecuredDouble seconds) { SetRemaining(seconds); }
  std::string Format(double seconds) const;

 private:
  bool initialized_ = false;
};

}  // namespace Corvane
