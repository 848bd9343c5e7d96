#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// Says in the text on its object how long something still lasts: "2 d 4 h", "1 h 20 min", "3 h", and in the
/// last hour "4:32".
class Countdown : public engine::Component {
  DESCRIBED(Countdown, engine::Component)

 public:
  bool minutes = true;  // also beside the hours

  /// From now on. It counts down by itself, and stops at 0.
  void SetRemaining(double seconds);
  double Remaining() const;
  static std::string Format(double seconds);
  /// The same, but "42 min" when it is less than an hour.
  static std::string Rough(double seconds);
  /// So much sooner: "−15 min".
  static std::string Less(double seconds);
  /// The same in hours alone: "2.5 h".
  static std::string Hours(double seconds);

  void OnFrame() override;

 private:
  double end_ = 0;  // by the clock that nobody can set
  std::int64_t shown_ = -1;
};

}  // namespace Corvane
