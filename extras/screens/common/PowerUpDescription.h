#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane::Idle {

/// Says in the text on its object what a power-up does, and for how long: "x2 Speed for 4h0m".
class PowerUpDescription : public engine::Component {
  DESCRIBED(PowerUpDescription, engine::Component)

 public:
  std::string name, intermediate = "for";
  std::int32_t second = 0, factor = 1;

  // Each change is seen at once.
  const std::string& Name() const { return name; }
  void SetName(const std::string& value) { Set(name, value); }
  std::int32_t Second() const { return second; }
  void SetSecond(std::int32_t value) { Set(second, value); }
  std::int32_t Factor() const { return factor; }
  void SetFactor(std::int32_t value) { Set(factor, value); }

 private:
  template <class T> void Set(T& field, const T& value) {
    field = value;
    Show();
  }
  void Show() const;
};

}  // namespace Corvane::Idle
