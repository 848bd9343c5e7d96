#pragma once
#include <optional>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "engine/time/DateTime.h"

class TextSetter;

/// Shows how long it is until some moment, once a second.
class DisplayTimer : public engine::Component {
  DESCRIBED(DisplayTimer, engine::Component)

 public:
  enum class Type : std::int32_t { Manual = 0, NextHour = 1, Tomorrow = 2 };
  friend DESCRIBED_ENUM(Type, Manual, NextHour, Tomorrow);

  engine::Ref<TextSetter> textSetter;
  std::string format = R"(hh\:mm\:ss)";
  Type type = Type::Manual;
  bool allowNegativeTime = false;

  /// In local time, as all of it.
  engine::DateTime TargetTime() const;
  void SetTargetTime(engine::DateTime date);
  void Refresh();

  void OnEnable() override;

 private:
  engine::Routine Run();
  std::optional<engine::DateTime> manualTargetTime_;
};
